#pragma once

#include "devgui/wizards/table/ZCNuevaTablaWizard.h"

class QListWidget;

/// Names and kind of the new table.
class ZCNuevaTablaInicioPage : public ZCNuevaTablaWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaInicioPage(ZCNuevaTablaWizard*);

    const ZCStringsMapIdiomas& GetPlural() const;
    const ZCStringsMapIdiomas& GetSingular() const;
    int GetTipo() const;
    /// "Tipo de tabla: " and the kind.
    QString GetNombreAsistente() const;

    ZCWizardPage* nextPage() override;
    bool isComplete() override;

private:
    ZCEditBrowserIdiomas* m_plural;
    ZCEditBrowserIdiomas* m_singular;
    QListWidget* m_tipos;
};
