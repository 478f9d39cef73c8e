#pragma once

#include <QString>
#include <QVariant>

/// Asked for an "@name" that nothing else in a report explains. This one knows none.
class ZCNCReportEvaluator
{
public:
    virtual ~ZCNCReportEvaluator() = default;
    virtual bool Evalua(const QString& /*nombre*/, QVariant& /*valor*/) { return false; }
};
