#pragma once

#include <QCoreApplication>
#include <QStringList>
#include <QVariant>

/// The choices of a property: what is shown, and beside it, under the same index, what is stored.
class ZCEnumList
{
    Q_DECLARE_TR_FUNCTIONS(ZCEnumList)
public:
    QStringList textos;
    QVariantList valores;

    void addItem(const QString& texto, const QVariant& valor);
    void addItemNinguno(const QVariant& valor) { addItem(tr(".Ninguno"), valor); }
    void addItemNinguna(const QVariant& valor) { addItem(tr(".Ninguna"), valor); }
    /// By text, capitals first. Of equal texts the one added last comes first.
    void Sort();
};
