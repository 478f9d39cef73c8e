/*
 * Builds the grid's context menus and the dialog that filters one column. contextMenuEvent finds
 * the row and the point, then MuestraMenu picks a builder by the kind of hit, lets the receivers
 * of contextMenu change or take over the menu, and shows it. The builders only fill the QMenu they
 * are given: the work waits in lambdas that run when an action is triggered and go to m_control,
 * filter() or the column. Those connections have the view as context object, so they end with it.
 * PideFiltro turns the answer of a modal dialog into one condition on its column.
 */
#include "basegui/editors/ZCComboLista.h"
#include "basegui/editors/ZLineEdit.h"
#include "basegui/grid/GridTableView.h"

#include <QActionGroup>
#include <QContextMenuEvent>
#include <QDateTime>
#include <QDialog>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QMenu>

namespace Qtitan {

// The component's own menus.

void GridTableView::contextMenuEvent(QContextMenuEvent* evento)
{
    // Rows are measured from the top of the content, not of the viewport: a click at y 30 with an
    // offset of 200 looks for the row at 230.
    int fila = FilaEn(evento->y() + verticalOffset());
    QPoint donde = evento->globalPos();
    if (evento->reason() == QContextMenuEvent::Keyboard) {
        // From the keyboard the menu belongs to the current row. qBound keeps it at the view's
        // edge if that row is scrolled away: a row at 900, offset 100 and height 400 give 400.
        // qMax serves the position alone, so fila may still be negative.
        fila = m_fila;
        donde = viewport()->mapToGlobal(QPoint(20, qBound(0, GetY(qMax(0, fila)) - verticalOffset(), height())));
    }
    const GridRow* suya = getRow(fila);
    MuestraMenu(donde, {!suya ? HitNone : suya->tipo == GridRow::Registro ? HitCell : HitGroup, fila, m_columna});
    evento->accept();
}

void GridTableView::MuestraMenu(const QPoint& global, const GridHitInfo& donde)
{
    // A receiver of contextMenu may delete the view, so vive is tested before m_opciones is read.
    // The menu has no parent and outlives the view.
    const QPointer<GridTableView> vive(this);
    QMenu menu;
    if (donde.info() == HitFooter)
        MenuDeSumas(menu, donde.column());
    else if (donde.info() == HitHeader || donde.info() == HitGroupBox)
        MenuDeColumna(menu, donde.column());
    else
        MenuDeFilas(menu);
    ContextMenuEventArgs argumentos(&menu, donde, global);
    emit contextMenu(&argumentos);
    if (vive && !argumentos.isHandled() && !m_opciones.mainMenuDisabled && !menu.isEmpty())
        menu.exec(global);
}

void GridTableView::MenuDeFilas(QMenu& menu)
{
    if (!GetColumnasDeGrupo().isEmpty()) {
        connect(menu.addAction(tr("Abrir todos los grupos")), &QAction::triggered, this,
                [this] { m_control->AbreGrupos(true); });
        connect(menu.addAction(tr("Cerrar todos los grupos")), &QAction::triggered, this,
                [this] { m_control->AbreGrupos(false); });
        menu.addSeparator();
    }
    // The column and value are copied now, so the action filters by what was current when the menu
    // was built, even if the current cell moves.
    const int columna = m_columna;
    if (getColumn(columna) && m_filaModelo >= 0) {
        const QVariant valor = GridModelController::Propio(GetValor(m_filaModelo, columna));
        connect(menu.addAction(tr("Mostrar solo las filas con este valor")), &QAction::triggered, this,
                [this, columna, valor] {
                    // Null and the empty string are both asked for as Vacio, so one entry finds
                    // the two kinds of blank cell.
                    const bool vacio = valor.isNull() || valor.toString().isEmpty();
                    filter()->Pon(
                        {columna, vacio ? GridFilterValueCondition::Vacio : GridFilterValueCondition::Igual, valor});
                });
    }
    if (filter()->isActive())
        connect(menu.addAction(tr("Mostrar todas las filas")), &QAction::triggered, this,
                [this] { filter()->clear(); });
    connect(menu.addAction(tr("Ajustar anchos al contenido")), &QAction::triggered, this, [this] { bestFit(); });
}

void GridTableView::MenuDeColumna(QMenu& menu, int n)
{
    GridTableColumn* columna = getColumn(n);
    if (!columna) {
        MenuDeFilas(menu);
        return;
    }
    // The rules start empty, so sorting from the menu replaces a sort by several columns with this
    // one alone.
    const auto ordena = [this, n](Qt::SortOrder orden) {
        GridSortColumnRules reglas;
        reglas.Pon({n, orden});
        m_control->setSortRules(reglas);
    };
    connect(menu.addAction(tr("Ordenar de menor a mayor")), &QAction::triggered, this,
            [ordena] { ordena(Qt::AscendingOrder); });
    connect(menu.addAction(tr("Ordenar de mayor a menor")), &QAction::triggered, this,
            [ordena] { ordena(Qt::DescendingOrder); });
    if (m_control->sortRules().count())
        connect(menu.addAction(tr("Quitar el orden")), &QAction::triggered, this,
                [this] { m_control->setSortRules({}); });
    menu.addSeparator();
    // A negative groupIndex means not grouped. The new group goes in after the existing ones: with
    // two grouping columns it gets position 2, the innermost.
    if (columna->groupIndex() < 0)
        connect(menu.addAction(tr("Agrupar por esta columna")), &QAction::triggered, this,
                [this, n] { AgrupaPor(n, GetColumnasDeGrupo().size()); });
    else
        connect(menu.addAction(tr("Desagrupar")), &QAction::triggered, this, [this, n] { Desagrupa(n); });
    connect(menu.addAction(tr("Filtrar...")), &QAction::triggered, this, [this, n] { PideFiltro(n); });
    if (filter()->isActive())
        connect(menu.addAction(tr("Mostrar todas las filas")), &QAction::triggered, this,
                [this] { filter()->clear(); });
    menu.addSeparator();
    QMenu* fijar = menu.addMenu(tr("Fijar"));
    auto* lados = new QActionGroup(fijar);
    const QString textos[] = {tr("No"), tr("A la izquierda"), tr("A la derecha")};
    // The value of lado also indexes textos, so FixedNone to FixedRight must stay 0 to 2 in the
    // order of the texts. The action group keeps a single side checked.
    for (int lado = FixedNone; lado <= FixedRight; ++lado) {
        QAction* accion = fijar->addAction(textos[lado]);
        accion->setCheckable(true);
        accion->setChecked(columna->fixedKind() == lado);
        lados->addAction(accion);
        connect(accion, &QAction::triggered, this, [this, n, lado] {
            getColumn(n)->setFixedKind(lado);
            emit columnsUpdated();
        });
    }
    connect(menu.addAction(tr("Ajustar el ancho al contenido")), &QAction::triggered, this, [this, n] {
        bestFit(n);
        emit columnsUpdated();
    });
    connect(menu.addAction(tr("Ajustar todos los anchos")), &QAction::triggered, this, [this] { bestFit(); });
}

// Without a column the menu stays empty, and MuestraMenu does not show an empty menu.
void GridTableView::MenuDeSumas(QMenu& menu, int n)
{
    const GridTableColumn* columna = getColumn(n);
    if (!columna)
        return;
    const struct
    {
        int tipo;
        QString texto;
    } sumas[] = {{SummaryNone, tr("Nada")},      {SummarySum, tr("Suma")},      {SummaryMinimum, tr("Mínimo")},
                 {SummaryMaximum, tr("Máximo")}, {SummaryAverage, tr("Media")}, {SummaryCount, tr("Número de filas")}};
    auto* una = new QActionGroup(&menu);
    for (const auto& suma : sumas) {
        // supportedSummaryTypes is a bit mask. The zero type skips the test, so a summary can be
        // removed whatever the column supports.
        if (suma.tipo && !(columna->supportedSummaryTypes() & suma.tipo))
            continue;
        QAction* accion = menu.addAction(suma.texto);
        accion->setCheckable(true);
        accion->setChecked(columna->footerSummary() == suma.tipo);
        una->addAction(accion);
        connect(accion, &QAction::triggered, this,
                [this, n, tipo = suma.tipo] { getColumn(n)->setFooterSummary(tipo); });
    }
}

void GridTableView::PideFiltro(int n)
{
    const QString titulo = model()->headerData(n, Qt::Horizontal).toString();
    QDialog dialogo(this);
    dialogo.setWindowTitle(tr("Filtrar por %1").arg(titulo));
    auto* campos = new QFormLayout(&dialogo);
    auto* operador = new ZCComboLista;
    // The position of each text is cast to EOperador below, so both orders must match, with the
    // two operators that need no value last.
    operador->addItems({tr("contiene"), tr("es igual a"), tr("es distinto de"), tr("es mayor o igual que"),
                        tr("es menor o igual que"), tr("está vacío"), tr("no está vacío")});
    // As people write it, for values that are numbers or dates.
    const QVariant muestra = model()->rowCount(rootIndex()) ? GridModelController::Propio(GetValor(0, n)) : QVariant();
    // The operator is read at each call: the same text may be valid for "contiene", which takes
    // anything, and not for a comparison, which needs the type of the sample from row 0.
    const auto lee = [operador, muestra](const QString& texto) {
        return operador->currentIndex() == GridFilterValueCondition::Contiene
                   ? QVariant(texto)
                   : GridModelController::LeeValor(texto, muestra);
    };
    // The hint shows a value of the column's own type: the current moment where a date can be
    // converted to it, otherwise 1234.5, as for numbers.
    QVariant ejemplo = QDateTime::currentDateTime();
    if (!ejemplo.convert(int(muestra.type())))
        ejemplo = 1234.5;
    const QString motivo = tr("Se escribe como \"%1\".").arg(GridModelController::TextoDe(ejemplo));
    auto* valor = new ZLineEdit;
    valor->SetLetras({0, nullptr, [lee, motivo](const QString& texto) {
                          return texto.isEmpty() || lee(texto).isValid() ? QString() : motivo;
                      }});
    campos->addRow(tr("Condición:"), operador);
    campos->addRow(tr("Valor:"), valor);
    auto* botones = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    campos->addRow(botones);
    connect(botones, &QDialogButtonBox::accepted, &dialogo, [&dialogo, valor] {
        // A disabled field is not judged, since its operator ignores the value; otherwise a text
        // that cannot be read keeps the dialog open.
        if (!valor->isEnabled() || valor->GetMotivo().isEmpty()) {
            dialogo.accept();
            return;
        }
        valor->setFocus();
        ZCTecleado::MuestraMotivo(valor);
    });
    connect(botones, &QDialogButtonBox::rejected, &dialogo, &QDialog::reject);
    // Connected before the loop below, so restoring an operator such as "está vacío" also disables
    // the value field.
    connect(operador, QOverload<int>::of(&QComboBox::currentIndexChanged), valor,
            [valor](int i) { valor->setEnabled(i < GridFilterValueCondition::Vacio); });
    for (int i = 0; i < filter()->conditionCount(); ++i) {
        const GridFilterValueCondition condicion = filter()->condition(i);
        if (condicion.column() == n) {
            operador->setCurrentIndex(condicion.GetOperador());
            valor->setText(GridModelController::TextoDe(condicion.GetValor()));
        }
    }
    valor->setFocus();
    const QPointer<GridTableView> vive(this);
    if (dialogo.exec() != QDialog::Accepted || !vive)
        return;
    const auto cual = GridFilterValueCondition::EOperador(operador->currentIndex());
    // A comparison with nothing typed removes the column's condition; blank cells are sought with
    // "está vacío" instead.
    if (cual < GridFilterValueCondition::Vacio && valor->text().isEmpty()) {
        filter()->Quita(n);
        return;
    }
    filter()->Pon({n, cual, lee(valor->text())});
}

} // namespace Qtitan
