/*
 * Uses an enumeration value as an index into parallel arrays of texts and icon names, and fills
 * choice lists from them.
 */
#include "core/kinds/ZCNombresEnum.h"

#include "core/values/ZCEnumList.h"

#include <QCoreApplication>

QString ZCNombresEnum::Texto(int valor, const char* otro) const
{
    // With `numero` at its default of 0, every value ends here and the null arrays are not read.
    if (valor < 0 || valor >= numero)
        return QString::fromUtf8(otro);
    return QCoreApplication::translate(contexto, nombres[valor]);
}

QString ZCNombresEnum::Original(int valor) const
{
    return valor < 0 || valor >= numero ? QString() : QString::fromUtf8(nombres[valor]);
}

QString ZCNombresEnum::Icono(int valor) const
{
    // An empty icon name counts as none, so the array can keep one entry for each value.
    if (!iconos || valor < 0 || valor >= numero || !*iconos[valor])
        return {};
    return QStringLiteral(":/Resources/%1.png").arg(QLatin1String(iconos[valor]));
}

void ZCNombresEnum::AddItem(int valor, ZCEnumList& items) const { items.addItem(Texto(valor), valor); }

void ZCNombresEnum::AddItems(ZCEnumList& items) const
{
    for (int i = 0; i < numero; ++i)
        AddItem(i, items);
}
