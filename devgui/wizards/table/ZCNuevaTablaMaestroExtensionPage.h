#pragma once

#include "devgui/wizards/table/ZCNuevaTablaClavePage.h"

/// The key of an extension, which is a pointer to its parent, and the indexes over the parent's name.
class ZCNuevaTablaMaestroExtensionPage : public ZCNuevaTablaClavePage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaMaestroExtensionPage(ZCNuevaTablaWizard*);

    void GetDatos(DatosTabla&) const;
    ZCWizardPage* nextPage() override;

public slots:
    /// The key is called like a record of the parent.
    void onTablaPadreChanged(int nIndex);

private:
    QCheckBox* m_indices[3]; ///< by name, by words, by parts of words
};
