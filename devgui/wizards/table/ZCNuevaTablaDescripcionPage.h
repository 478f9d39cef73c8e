#pragma once

#include "devgui/wizards/table/ZCNuevaTablaWizard.h"

class QCheckBox;

/// The field with the name of a record, and its indexes.
class ZCNuevaTablaDescripcionPage : public ZCNuevaTablaWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaDescripcionPage(ZCNuevaTablaWizard*);

    void GetDatos(DatosTabla&) const;
    ZCWizardPage* nextPage() override;

private:
    struct Indice
    {
        QCheckBox* crear;
        ZCEditBrowserIdiomas* nombre;
    };
    ZCEditBrowserIdiomas* m_campo;
    Indice m_indices[3]; ///< by name, by words, by parts of words
};
