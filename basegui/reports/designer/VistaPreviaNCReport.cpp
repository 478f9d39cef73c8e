/*
 * Runs a report definition over made-up data and shows the result in a modal dialog. One sample
 * model stands in for the data sources, its columns being the formulas handed to it as headers,
 * and an evaluator answers the remaining names with a marker.
 */
#include "basegui/reports/designer/VistaPreviaNCReport.h"

#include "basegui/app/ZCDialog.h"
#include "basegui/reports/NCReport.h"
#include "basegui/reports/NCReportPreviewWindow.h"
#include "basegui/reports/ZCNCReportEvaluator.h"

#include <QAbstractTableModel>
#include <QMessageBox>
#include <QVBoxLayout>

namespace {

// Columns exist only once setHeaderData has brought a formula, so that call must come before data
// is read.
class ModeloMuestraNCReport : public QAbstractTableModel
{
public:
    int rowCount(const QModelIndex& padre = {}) const override { return padre.isValid() ? 0 : 5; }
    int columnCount(const QModelIndex& = {}) const override { return m_formulas.size(); }
    QVariant data(const QModelIndex& indice, int papel) const override
    {
        // Only the edit role has values; a view asking for the display role would get empty cells.
        if (papel != Qt::EditRole || !indice.isValid())
            return {};
        const QString& formula = m_formulas.at(indice.column());
        // "dwDir" gives the row number, 1 to 5; any other formula gives its own text in all five
        // rows.
        return formula == QLatin1String("dwDir") ? QVariant(indice.row() + 1) : QVariant(formula);
    }
    QVariant headerData(int n, Qt::Orientation, int) const override { return m_formulas.value(n); }
    bool setHeaderData(int, Qt::Orientation, const QVariant& formula, int) override
    {
        // The section number is ignored: a new formula goes to the end, and a repeated one adds no
        // column.
        if (!m_formulas.contains(formula.toString()))
            m_formulas.append(formula.toString());
        return true;
    }

private:
    QStringList m_formulas;
};

/// Parameters are known when the report is run.
class NombresNCReport : public ZCNCReportEvaluator
{
public:
    bool Evalua(const QString& nombre, QVariant& valor) override
    {
        if (nombre == QLatin1String("date") || nombre == QLatin1String("time"))
            return false;
        // A name such as "customer" prints as "@customer"; date and time are declined above and
        // left to the caller.
        valor = QString(QLatin1Char('@') + nombre);
        return true;
    }
};

} // namespace

void PrevisualizaNCReport(const QByteArray& definicion, QWidget* padre)
{
    // Model and evaluator are declared before the report, which holds their addresses, so they are
    // destroyed after it.
    ModeloMuestraNCReport modelo;
    NombresNCReport nombres;
    NCReport informe;
    informe.setReportDef(QString::fromUtf8(definicion));
    informe.setEvaluator(&nombres);
    if (informe.LeeDefinicion())
        for (const NCReportDef::Datos& datos : informe.reportDef()->datos)
            informe.addItemModel(&modelo, datos.modelo);
    if (!informe.runReportToPreview()) {
        QMessageBox::warning(padre, NCReport::tr("Previsualización"), informe.lastErrorMsg());
        return;
    }
    ZCDialog dialogo(NCReport::tr("Previsualización"), padre);
    auto* ventana = new NCReportPreviewWindow;
    dialogo.AseguraMainLayout()->addWidget(ventana);
    dialogo.setWindowFlags(dialogo.windowFlags() | Qt::WindowMaximizeButtonHint);
    dialogo.resize(900, 900);
    ventana->setReport(&informe);
    // Blocks until closed, which keeps the report alive while the window shows it.
    dialogo.exec();
}
