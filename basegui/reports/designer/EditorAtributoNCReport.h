#pragma once

#include "basegui/reports/AtributosNCReport.h"

#include <functional>

class QObject;
class QWidget;

/// The editor for one kind of value. Values are those of the definition; an empty one is no attribute.
struct EditorAtributoNCReport
{
    QWidget* widget;
    std::function<QString()> lee;
    std::function<void(const QString&)> pon;
    /// Calls back whenever the user has finished a change.
    std::function<void(QObject*, const std::function<void()>&)> avisa;

    /// `ids`: the data sources or groups that may be named.
    static EditorAtributoNCReport Crea(const AtributoNCReport&, const QStringList& ids);
};
