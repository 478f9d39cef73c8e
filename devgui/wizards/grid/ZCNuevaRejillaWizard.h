#pragma once

#include "basegui/app/ZCSimpleWizard.h"
#include "basegui/app/ZCWizardPage.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QPointer>

#include <memory>

class ZCMapCaja;
class ZCMapObjeto;
class ZCNuevaRejillaCamposPage;
class ZCNuevaRejillaInicioPage;
class ZCNuevaRejillaWizardPage;

/// Makes a new grid, page by page: each writes what was chosen into it when it is left. The grid belongs to nobody
/// until the wizard is accepted; then the box gets it.
class ZCNuevaRejillaWizard : public ZCSimpleWizard
{
    Q_OBJECT
public:
    /// `idTabla` is proposed; without `puedeCambiarTabla` it is the grid's for good.
    ZCNuevaRejillaWizard(ZCMapCaja*, const ZCIdentificadorRef& idTabla, bool puedeCambiarTabla, QWidget* parent);
    ~ZCNuevaRejillaWizard() override;

    ZCMapCaja* GetCaja() const { return m_caja; }
    /// In the box once the wizard has been accepted.
    ZCMapObjeto* GetNewRejilla() const { return m_rejilla; }
    ZCIdentificadorPrimario GetIdentificadorRejilla() const;
    const ZCStringsMapIdiomas& GetNombresRejilla() const;
    ZCIdentificadorRef GetIdTablaRejilla() const;
    /// The field of a row of the chosen ones.
    const ZCMapObjeto* GetMapObjetoCampo(int row) const;

    int m_paleta = 0; ///< the row of the chosen colours, also after Back

public slots:
    /// Stays open when the box cannot be edited any more, and says so.
    void accept() override;

protected:
    QWidget* createPage(int pagina) override;
    /// The chosen columns stay.
    void DejaPagina(QWidget* pagina) override;
    void nextButtonClicked() override;

private:
    ZCMapCaja* m_caja;
    ZCMapObjeto* m_rejilla;
    std::unique_ptr<ZCMapObjeto> m_suelta; ///< the grid, until the box has it
    ZCIdentificadorRef m_idTabla;
    bool m_puedeCambiarTabla;
    QPointer<ZCNuevaRejillaInicioPage> m_inicio;
    QPointer<ZCNuevaRejillaCamposPage> m_campos; ///< also while it is not among the pages
    ZCIdentificadorRef m_idTablaCampos;
};

class ZCNuevaRejillaWizardPage : public ZCWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaRejillaWizardPage(ZCNuevaRejillaWizard* wizard) : ZCWizardPage(wizard), m_wizard(wizard) {}

    /// Writes what was chosen into the grid.
    virtual void ModificaMapInfo() {}

protected:
    ZCNuevaRejillaWizard* m_wizard;
};
