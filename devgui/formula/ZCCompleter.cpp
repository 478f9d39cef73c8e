#include "devgui/formula/ZCCompleter.h"

#include <QAbstractItemModel>

QString ZCCompleter::pathFromIndex(const QModelIndex& index) const
{
    QStringList partes;
    for (QModelIndex i = index; i.isValid(); i = i.parent())
        partes.prepend(i.data(completionRole()).toString());
    return partes.join(QLatin1Char('.'));
}

#include "moc_ZCCompleter.cpp"
