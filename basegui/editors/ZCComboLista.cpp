#include "basegui/editors/ZCComboLista.h"

#include <QAbstractItemView>

void ZCComboLista::showPopup()
{
    QComboBox::showPopup();
    // The list makes its first row current by itself, without marking it: Return would choose it.
    if (currentIndex() < 0)
        view()->setCurrentIndex({});
}
