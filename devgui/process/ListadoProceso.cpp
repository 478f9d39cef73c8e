/*
 * Writes the rows of a model as an HTML table, depth first, with a table row per instruction. The
 * state of a line is read from its foreground colour, so the model must use the colours of
 * FilaInstruccion.h.
 */
#include "devgui/process/ListadoProceso.h"

#include "devgui/process/FilaInstruccion.h"

#include <QAbstractItemModel>

void printModelIndexProceso(QAbstractItemModel* model, const QModelIndex& index, int level, QString& html)
{
    const QVariant color = index.data(Qt::ForegroundRole);
    const bool desactivada = color == GetColorDesactivada();
    html += desactivada                     ? QLatin1String("<tr><td style=\"color:Green\">")
            : color == GetColorDepuracion() ? QLatin1String("<tr><td style=\"color:Red\">")
                                            : QLatin1String("<tr><td>");
    // Six blanks per level: a line at level 2 starts after twelve.
    html += QStringLiteral("&nbsp;").repeated(6 * level);
    // Escaped before the tags are added, so a formula with a < b prints as text.
    const QString texto = index.data().toString().toHtmlEscaped();
    html += desactivada ? QStringLiteral("<i>// %1</i>").arg(texto) : texto;
    html += QLatin1String("</td></tr>");
    // Children follow their parent directly, one level deeper.
    for (int row = 0; row < model->rowCount(index); ++row)
        printModelIndexProceso(model, model->index(row, 0, index), level + 1, html);
}

QString printModelProceso(QAbstractItemModel* model, const QString& title)
{
    QString html = QLatin1String("<html><body><h2><img src=\"icono\" width=\"16\" height=\"16\"> ") + title +
                   QLatin1String("</h2><table border=\"0\"><tr></tr>");
    for (int row = 0; row < model->rowCount(); ++row)
        printModelIndexProceso(model, model->index(row, 0), 0, html);
    return html + QLatin1String("</table></body></html>");
}
