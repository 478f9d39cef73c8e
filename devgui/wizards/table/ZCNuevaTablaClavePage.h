#pragma once

#include "core/values/ZCEnumList.h"
#include "devgui/wizards/table/ZCNuevaTablaWizard.h"

class QButtonGroup;
class QCheckBox;
class QComboBox;
class QVBoxLayout;

/// What the pages have in common that ask for the key of a table. Each takes what its kind needs.
class ZCNuevaTablaClavePage : public ZCNuevaTablaWizardPage
{
    Q_OBJECT
public:
    const ZCStringsMapIdiomas& GetNombresCampo() const;
    const ZCStringsMapIdiomas& GetNombresIndice() const;
    bool EsNumeracionAutomatica() const;
    /// In bytes; 0 for a key that takes the length of another one.
    int GetLongitud() const;
    ZCIdentificadorRef GetIdTablaPadre() const;

    ZCWizardPage* nextPage() override;
    bool isComplete() override;

protected:
    explicit ZCNuevaTablaClavePage(ZCNuevaTablaWizard*);

    void PonTablaPadre();
    void PonNombres();
    void PonNumeracion();
    struct Longitud
    {
        int bytes;
        QString texto;
    };
    void PonLongitudes(const QList<Longitud>&, int elegida);

    QVBoxLayout* m_datos;
    QComboBox* m_padre = nullptr;
    ZCEditBrowserIdiomas* m_campo = nullptr;

private:
    ZCEditBrowserIdiomas* m_indice = nullptr;
    QCheckBox* m_numeracion = nullptr;
    QButtonGroup* m_longitudes; ///< by bytes
};
