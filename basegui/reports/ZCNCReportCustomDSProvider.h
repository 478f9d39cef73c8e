#pragma once

#include <QObject>

class QAbstractItemModel;

/// Gives the models of data sources for which a report has none. This one has none either.
class ZCNCReportCustomDSProvider : public QObject
{
public:
    explicit ZCNCReportCustomDSProvider(QObject* padre = nullptr) : QObject(padre) {}

    /// The provider's; null for an unknown source.
    virtual QAbstractItemModel* GetModelo(const QString& /*id*/) { return nullptr; }
};
