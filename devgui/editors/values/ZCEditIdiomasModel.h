#pragma once

#include "basegui/models/ZCModel.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QList>
#include <QLocale>

/// A text in each of some languages, a row for each. It owns neither the languages nor the text.
class ZCEditIdiomasModel : public ZCModel
{
    Q_OBJECT
public:
    ZCEditIdiomasModel(const QList<QLocale>* idiomas, ZCStringsMapIdiomas* textos, QObject* parent = nullptr);

    int rowCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    /// An empty text takes its language away.
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;
    QModelIndex buddy(const QModelIndex&) const override;

private:
    const QList<QLocale>* m_idiomas;
    ZCStringsMapIdiomas* m_textos;
};
