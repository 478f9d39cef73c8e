#pragma once

#include <QString>

namespace Qtitan {

class GridTableView;

/// The columns that have a sum in the footer.
class GridSummary
{
public:
    explicit GridSummary(GridTableView& vista) : m_vista(vista) {}
    /// Whether anything has changed since the rows were added up last.
    bool isChanged() const { return m_cambiada; }
    int footerSettingsCount() const;
    /// The column of one of them.
    int footerSetting(int i) const;
    void removeForDataBinding(int column);
    /// What stands before the figure; empty for a count.
    static QString NombreDe(int tipo);

private:
    friend class GridModelController;
    Q_DISABLE_COPY(GridSummary)
    GridTableView& m_vista;
    bool m_cambiada = false;
};

} // namespace Qtitan
