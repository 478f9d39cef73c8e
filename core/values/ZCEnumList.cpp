#include "core/values/ZCEnumList.h"

#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QMultiMap>

/// So that an identifier can be found among the values: others are only equal to themselves.
static const bool comparables =
    QMetaType::registerComparators<ZCIdentificadorPrimario>() && QMetaType::registerComparators<ZCIdentificadorRef>();

void ZCEnumList::addItem(const QString& texto, const QVariant& valor)
{
    textos.append(texto);
    valores.append(valor);
}

void ZCEnumList::Sort()
{
    QMultiMap<QString, QVariant> orden; // puts a new entry before those of the same key
    for (int i = 0; i < textos.size(); ++i)
        orden.insert(textos.at(i), valores.at(i));
    textos = orden.keys();
    valores = orden.values();
}
