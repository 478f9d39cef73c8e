#pragma once

#include "basegui/app/ZCComplexWizard.h"
#include "basegui/app/ZCWizardPage.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"
#include "core/values/ZCStringsMapIdiomas.h"

class ZCMapCaja;
class ZCMapObjeto;
class ZCNuevoFormularioControlesPage;
class ZCNuevoFormularioFinPage;
class ZCNuevoFormularioInicioPage;

/// Asks for a new form: the table whose fields it shows, how they are laid out in blocks, and its buttons. It makes
/// nothing by itself; `CreateFormulario` does once it has been accepted.
class ZCNuevoFormularioWizard : public ZCComplexWizard
{
    Q_OBJECT
public:
    /// A field that a block shows. It may belong to another table than the form's: then `baIdCampo` says how to get
    /// there, as formulas do ("#CLIENTE.NAME").
    struct tagInfoBloqueCampoControl
    {
        const ZCMapObjeto* pMapCampo = nullptr;
        QByteArray baIdCampo;
        int nPlantillaControles = 0;
    };
    struct tagInfoBloque
    {
        int nDistribucion = 0;
        bool bEstirarControles = false;
        QList<tagInfoBloqueCampoControl> aCampos;
    };
    struct tagInfoBotones
    {
        int nComando = -1; ///< an EMIComandosControl; -1 for none
        QString szTexto;
    };

    /// `idTabla` is proposed; without `bCanChangeTabla` it is the form's for good.
    ZCNuevoFormularioWizard(ZCMapCaja*, const ZCIdentificadorRef& idTabla, bool bCanChangeTabla, QWidget* parent);

    ZCMapObjeto* CreateFormulario() const;

    ZCMapCaja* GetCaja() const { return m_caja; }
    ZCIdentificadorPrimario GetIdentificadorFormulario() const;
    const ZCStringsMapIdiomas& GetNombres() const;
    /// Empty for a form without a table.
    ZCIdentificadorRef GetIdTabla() const;
    const ZCMapObjeto* GetMapTabla() const;
    int GetPlantillaBloques() const;
    bool GetGenerarLayouts() const;
    int GetPosicionBotones() const;
    bool TieneBotones() const;
    void GetInfoBloques(QList<tagInfoBloque>&) const;
    void GetInfoBotones(QList<tagInfoBotones>&) const;
    int GetAlineacionHBotones() const;
    int GetAlineacionVBotones() const;

    ZCNuevoFormularioControlesPage* GetControlesPage() const { return m_controles; }
    ZCNuevoFormularioFinPage* GetFinPage() const { return m_fin; }

    /// Makes the form in a box that is locked for editing, without asking anything. `aBloques` has as many records as
    /// the template has blocks.
    static ZCMapObjeto* mapwizard_CreateFormulario(const ZCIdentificadorPrimario& idFormulario, ZCMapCaja* pCaja,
                                                   const ZCStringsMapIdiomas& nombres,
                                                   const ZCIdentificadorRef& idTabla, int nPlantillaBloques,
                                                   bool bGenerarLayouts, int nPosicionBotones,
                                                   const QList<tagInfoBloque>& aBloques, int nAlineacionHBotones,
                                                   int nAlineacionVBotones, const QList<tagInfoBotones>& aBotones);

    /// How a form is divided into blocks, by rows in the catalogue.
    enum EPlantillaBloques {
        pbVacia,
        pbUno,
        pbDosEnFila,
        pbDosEnColumna,
        pbDosEnFilaYUno,
        pbUnoYDosEnFila,
        pbDosEnColumnaYUno,
        pbUnoYDosEnColumna,
        pbNumero
    };
    /// Templates of controls that follow a link to the other table; those before them are lists of control types.
    enum EPlantillaEnlace { peNombre = 21, peCodigoYNombre, peCodigo, peNombreEstatica, peIconoEstatica, peNumero };

    // The catalogue: how a form is divided into blocks, which controls show a field, where labels and buttons stand.
    static int GetNumPlantillasBloques();
    static int GetNumBloquesPlantillaBloques(int);
    static QString GetDescripcionPlantillaBloques(int);
    static void GetMimeSourceIcosPlantillaBloques(int, QString&);
    /// Appends.
    static void GetNombreIconoPlantillaBloques(int, QString&);
    /// The block whose controls are as wide as the block, from 1 on; 0 for none.
    static int GetNumBloqueEstirar(int);
    static QString GetDescripcionPlantillaControles(int);
    /// The control types of a template, in order; none for those that follow a link.
    static QList<int> GetTiposPlantillaControles(int);
    /// How a field is shown unless somebody says otherwise; -1 when it cannot be.
    static int GetDefaultPlantillaCampo(const ZCMapObjeto*, const QByteArray& idCampo);
    static QString GetDescripcionDistribucion(int);
    static void GetMimeSourceDistribucion(int, QString&);
    static QString GetDescripcionPosicionBotones(int);
    static void GetMimeSourcePosicionBotones(int, QString&);

private:
    ZCMapCaja* m_caja;
    ZCNuevoFormularioInicioPage* m_inicio;
    ZCNuevoFormularioControlesPage* m_controles;
    ZCNuevoFormularioFinPage* m_fin;
};

class ZCNuevoFormularioWizardPage : public ZCWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevoFormularioWizardPage(ZCNuevoFormularioWizard* wizard) : ZCWizardPage(wizard), m_wizard(wizard) {}

protected:
    ZCNuevoFormularioWizard* m_wizard;
};
