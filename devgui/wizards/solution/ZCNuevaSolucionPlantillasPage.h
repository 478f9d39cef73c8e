/*
 * Page on which the template is chosen, with static lookups of its description and picture for
 * those that know only its number.
 */
#pragma once

#include "devgui/wizards/solution/ZCNuevaSolucionWizardPage.h"

class QTreeWidget;
class QTreeWidgetItem;

/// Which boxes a new solution begins with.
class ZCNuevaSolucionPlantillasPage : public ZCNuevaSolucionWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaSolucionPlantillasPage(ZCNuevaSolucionWizard*);

    // A value of `EPlantilla`, 0 if no row is current.
    int GetPlantilla() const;
    static QString GetPlantillaDescripcion(int plantilla);
    // Sets `ruta` to the resource path of the picture; unknown numbers get that of the empty
    // solution.
    static void GetMimeSourceIcos(int plantilla, QString& ruta);

    ZCWizardPage* nextPage() override;
    bool isComplete() override { return true; }

protected slots:
    void onChangePlantillaSelect(QTreeWidgetItem*);

private:
    QTreeWidget* m_lista;
    QLabel* m_dibujo;
};
