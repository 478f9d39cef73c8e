/*
 * Drives the table view of a Grid through Qt Test and compares what it reports with values worked
 * out directly from a small model of sales. Before a case runs, init builds a shown grid over 60
 * pseudo-random records, and cleanup destroys the grid and, with it, the model. The cases then
 * sort, group, filter, edit, select, print, store layouts and ask the accessibility interface,
 * mostly through key, mouse and menu events. Two kinds of row number run through the code: the
 * place in the model and the place among the shown rows, which also hold group and sum rows. The
 * random generator is shared by the cases and goes on from one to the next.
 */
#include "basegui/drawing/ZCEstilo.h"
#include "basegui/editors/ZLineEdit.h"
#include "basegui/grid/Grid.h"
#include "tests/core/values/Semillas.h"

#include <QAccessible>
#include <QBuffer>
#include <QComboBox>
#include <QMenu>
#include <QPrinter>
#include <QRandomGenerator>
#include <QScrollBar>
#include <QStyledItemDelegate>
#include <QTemporaryDir>
#include <QtTest>

using namespace Qtitan;

namespace {

// An aggregate: Azar and the calls to Pon fill it by position, so the order of the members is part
// of its use.
struct Venta
{
    QString familia, articulo;
    double importe;
    QDate fecha;
    bool pagada;
};

// A flat model that announces its changes through Cambia, Pon, Quita and setData. The list is
// public, so a case can read the truth directly or write to it without any signal going out.
class Ventas : public QAbstractTableModel
{
public:
    // The values are column numbers, and they index the arrays in Valor and headerData. A new
    // column needs its place in both arrays, before NumeroColumnas, which counts the ones above
    // it.
    enum { Familia, Articulo, Importe, Fecha, Pagada, NumeroColumnas };
    QList<Venta> ventas;
    // Counts the calls of data for RolValor. Valor itself does not count, so a case may look up a
    // record without disturbing the number.
    int leidas = 0;

    int rowCount(const QModelIndex& padre = {}) const override { return padre.isValid() ? 0 : ventas.size(); }
    int columnCount(const QModelIndex& padre = {}) const override { return padre.isValid() ? 0 : NumeroColumnas; }
    // Puts the fields of one record in the order of the enum and picks one. Neither fila nor
    // columna is checked here, so both must exist.
    QVariant Valor(int fila, int columna) const
    {
        const Venta& v = ventas.at(fila);
        const QVariant valores[] = {v.familia, v.articulo, v.importe, v.fecha, v.pagada};
        return valores[columna];
    }
    QVariant data(const QModelIndex& indice, int rol) const override
    {
        // data is const by its signature, so the counter needs the cast. It is well defined
        // because the models are created as non-const objects.
        if (rol == GridTableView::RolValor)
            ++const_cast<Ventas*>(this)->leidas;
        // Editing and display get the same raw value, with no formatting. Other roles, such as
        // check state or alignment, get an empty QVariant and so are left to the view.
        return rol == Qt::DisplayRole || rol == Qt::EditRole || rol == GridTableView::RolValor
                   ? Valor(indice.row(), indice.column())
                   : QVariant();
    }
    // The orientation is not looked at. The test against NumeroColumnas therefore also keeps
    // larger row numbers from reading past the titles.
    QVariant headerData(int i, Qt::Orientation, int rol) const override
    {
        const char* const titulos[] = {"Familia", "Artículo", "Importe", "Fecha", "Pagada"};
        return rol == Qt::DisplayRole && i < NumeroColumnas ? QString::fromUtf8(titulos[i]) : QVariant();
    }
    // Articulo alone can be edited. The cases on the keyboard and on the screen reader count on
    // the other columns refusing an editor.
    Qt::ItemFlags flags(const QModelIndex& indice) const override
    {
        return QAbstractTableModel::flags(indice) |
               (indice.column() == Articulo ? Qt::ItemIsEditable : Qt::NoItemFlags);
    }
    // Writes the article whichever column is given, which fits flags, where no other column may be
    // edited. The signal comes after the write, so that listeners read the new value.
    bool setData(const QModelIndex& indice, const QVariant& valor, int) override
    {
        ventas[indice.row()].articulo = valor.toString();
        emit dataChanged(indice, indice);
        return true;
    }
    // Reports the whole row as changed, from the first column to the last, although one field is
    // written.
    void Cambia(int fila, double importe)
    {
        ventas[fila].importe = importe;
        emit dataChanged(index(fila, 0), index(fila, NumeroColumnas - 1));
    }
    // The begin and end calls must enclose the change of the list, because Qt moves its persistent
    // indexes and tells the views by them. fila may equal the number of records, which appends.
    void Pon(int fila, const Venta& venta)
    {
        beginInsertRows({}, fila, fila);
        ventas.insert(fila, venta);
        endInsertRows();
    }
    // Here fila must be an existing record. As in Pon, the list may change only between the two
    // calls.
    void Quita(int fila)
    {
        beginRemoveRows({}, fila, fila);
        ventas.removeAt(fila);
        endRemoveRows();
    }
};

// Rounds the text and leaves the value alone: 1043.2765 with one decimal is shown as 1043.3,
// written the way of the given locale. This lets a case tell what is seen from what is stored.
class ConDecimales : public QStyledItemDelegate
{
public:
    explicit ConDecimales(int decimales) : m_decimales(decimales) {}
    QString displayText(const QVariant& valor, const QLocale& idioma) const override
    {
        return idioma.toString(valor.toDouble(), 'f', m_decimales);
    }

private:
    const int m_decimales;
};

} // namespace

/// The table of an advanced grid, over a model of its own.
class tst_rejilla_avanzada : public QObject
{
    Q_OBJECT
private slots:
    // Runs once, before the first case. The application takes ownership of the style. The fixed
    // locale makes the run independent of the machine, as the cases type a decimal comma and put
    // the day before the month.
    void initTestCase()
    {
        qApp->setStyle(new ZCEstilo);
        QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    }
    void init();
    // Also deletes the model, a child of the grid, so m_modelo and m_vista must not be used until
    // the next init. A case may have destroyed the grid already; resetting an empty pointer does
    // nothing.
    void cleanup() { m_rejilla.reset(); }
    void diceSiempreLaVerdad();
    void agrupaYSuma();
    void elTecladoVaPorLasFilasQueSeVen();
    void elRatonNoMueveLaLista();
    void trasQuitarUnaFilaSigueLaVecina();
    void unaCeldaSeEscribeConElTeclado();
    void unaFilaNuevaNoMueveLasDemas();
    void seEligenCeldas();
    void lasFilasSonTanAltasComoSusTextos();
    void lasColumnasSonTanAnchasComoSusTextos();
    void seEligeEntreLosValoresDeLaColumna();
    void seFiltraPorUnaFechaEntera();
    void unDiaSonTodosSusMomentos();
    void unaCifraSeEncuentraComoSeVe();
    void lasBandasTienenVariasLineas();
    void laDisposicionVuelveASusColumnas();
    void unaDisposicionRotaNoCambiaNada_data();
    void unaDisposicionRotaNoCambiaNada();
    void imprimeEnUnFichero();
    void unLectorEncuentraUnaTabla();
    void unaCeldaLeidaSigueASuFila();

private:
    // Amounts go from 0.00 to 999.99 and dates from 1 January to 27 October 2026. With 50 possible
    // articles, 60 records must repeat some. The braces matter: a braced list is evaluated from
    // left to right, so the draws come in a fixed order.
    Venta Azar()
    {
        // One family is empty and one begins with a small letter, so that sorting and grouping
        // meet both.
        static const char* const familias[] = {"Café", "Té", "Cafeteras", "azúcar", ""};
        return {QString::fromUtf8(familias[m_azar.bounded(5)]), QStringLiteral("Artículo %1").arg(m_azar.bounded(50)),
                m_azar.bounded(100000) / 100.0, QDate(2026, 1, 1).addDays(m_azar.bounded(300)), m_azar.bounded(2) == 1};
    }
    void Comprueba();
    // Changes how amounts are shown and not what the model holds, so filters and column widths can
    // be tested against the shown text.
    void PonImportes(int decimales)
    {
        GridTableColumn* columna = m_vista->getColumn(Ventas::Importe);
        columna->setEditorType(EditorDelegate);
        columna->editorRepository()->setDelegate(new ConDecimales(decimales));
    }
    QString Texto(const GridRow* fila, int columna) const
    {
        return fila ? m_modelo->index(fila->modelRowIndex(), columna).data().toString() : QString();
    }
    // The picture is taken in every run, so the painting code is exercised even when nobody wants
    // the file. It is saved only when FOTOS names a folder.
    void Foto(const QString& nombre)
    {
        const QImage foto = m_rejilla->grab().toImage();
        if (!qEnvironmentVariableIsEmpty("FOTOS"))
            foto.save(qEnvironmentVariable("FOTOS") + '/' + nombre + ".png");
    }

    // Owns the model as its QObject parent. The two plain pointers below point into what it keeps
    // alive.
    std::unique_ptr<Grid> m_rejilla;
    Ventas* m_modelo = nullptr;
    GridTableView* m_vista = nullptr;
    // A fixed seed makes a full run repeatable. init does not seed it again, so a case run alone
    // sees other records than in the full run.
    QRandomGenerator m_azar{24};
};

void tst_rejilla_avanzada::init()
{
    m_rejilla = std::make_unique<Grid>();
    m_modelo = new Ventas;
    m_modelo->setParent(m_rejilla.get());
    // The list is filled before the view knows the model, so no insert signals are needed.
    for (int i = 0; i < 60; ++i)
        m_modelo->ventas << Azar();
    m_vista = m_rejilla->rootView();
    m_vista->setModel(m_modelo, {});
    m_vista->options()->setFooterSummaryVisible(true);
    // Comprueba asks for these two sums. That of Pagada counts the paid records, as true adds 1.
    for (const int columna : {Ventas::Importe, Ventas::Pagada})
        m_vista->getColumn(columna)->setFooterSummary(SummarySum);
    m_vista->getColumn(Ventas::Importe)->setTextAlignment(Qt::AlignRight | Qt::AlignVCenter);
    m_rejilla->resize(640, 420);
    m_rejilla->show();
    // Key events and focus need an active window. If the wait fails, init fails and Qt Test does
    // not run the case.
    QVERIFY(QTest::qWaitForWindowActive(m_rejilla.get()));
    m_vista->setFocus();
}

/// Against a plain loop over the model.
void tst_rejilla_avanzada::Comprueba()
{
    QVector<int> filas;
    // Walks the shown rows until getRow gives null. Rows of groups and sums have a negative model
    // row and are passed over; for a record, FilaDeModelo must lead back to the same place.
    for (int i = 0; const GridRow* fila = m_vista->getRow(i); ++i)
        if (fila->modelRowIndex() >= 0) {
            QCOMPARE(m_vista->FilaDeModelo(fila->modelRowIndex()), i);
            filas << fila->modelRowIndex();
        }
    double suma = 0;
    int cumplen = 0, pagadas = 0;
    for (int i = 0; i < m_modelo->ventas.size(); ++i) {
        bool cumple = true;
        // Takes every condition as a lower limit on Importe, whatever its column or operator says.
        // A case that calls this may therefore set no other kind of filter.
        for (int c = 0; c < m_vista->filter()->conditionCount(); ++c)
            cumple = cumple && m_modelo->ventas.at(i).importe >= m_vista->filter()->condition(c).GetValor().toDouble();
        if (!cumple)
            continue;
        ++cumplen;
        suma += m_modelo->ventas.at(i).importe;
        pagadas += m_modelo->ventas.at(i).pagada;
    }
    // The loop knows nothing of groups, so the controller must also count and add up the records
    // in closed ones.
    QCOMPARE(m_vista->modelController()->GetNumeroRegistros(), cumplen);
    QCOMPARE(m_vista->modelController()->GetSuma(Ventas::Pagada, SummarySum), QVariant(double(pagadas)));
    // Doubles added in another order may differ in the last digits, hence the tolerance. The count
    // of paid records is a small whole number and is compared exactly.
    QVERIFY(qAbs(m_vista->modelController()->GetSuma(Ventas::Importe, SummarySum).toDouble() - suma) < 0.001);
    const GridRow* actual = m_vista->focusedRow();
    if (actual && actual->modelRowIndex() >= 0) {
        // The current index of the view speaks of model rows, so it must agree with the record of
        // the focused row. The selection may be empty, but if there is one, the focused record
        // belongs to it.
        QCOMPARE(m_vista->currentIndex().row(), actual->modelRowIndex());
        QVERIFY(m_vista->FilasElegidas().isEmpty() || m_vista->FilasElegidas().contains(actual->modelRowIndex()));
    }
}

// A random walk: every step does one thing to the view or the model, then Comprueba compares the
// whole state. Faults that need a certain sequence, such as removing a record while groups are
// closed, can show up this way.
void tst_rejilla_avanzada::diceSiempreLaVerdad()
{
    const int pasos = EsPruebaLarga() ? 10000 : 400;
    // Compares each record with the record before it, by the first rule alone. Equal values pass
    // in both directions. A QVERIFY in here leaves just the lambda; the check for failure at the
    // end of the step stops the walk.
    const auto enOrden = [this](const GridSortColumnRules& reglas) {
        int antes = -1;
        for (int i = 0; const GridRow* fila = m_vista->getRow(i); ++i) {
            const int n = fila->modelRowIndex();
            if (n >= 0 && antes >= 0) {
                const int orden = GridModelController::Compara(m_modelo->Valor(antes, reglas.rule(0).column()),
                                                               m_modelo->Valor(n, reglas.rule(0).column()));
                QVERIFY(reglas.rule(0).order() == Qt::AscendingOrder ? orden <= 0 : orden >= 0);
            }
            // A row without a record keeps the last one seen, so the comparison goes on across it.
            antes = n < 0 ? antes : n;
        }
    };
    for (int paso = 0; paso < pasos; ++paso) {
        const int n = m_modelo->ventas.size(), fila = n ? m_azar.bounded(n) : 0;
        const int columna = m_azar.bounded(int(Ventas::NumeroColumnas));
        switch (m_azar.bounded(9)) {
        case 0: {
            GridSortColumnRules reglas;
            reglas.Pon({columna, m_azar.bounded(2) ? Qt::AscendingOrder : Qt::DescendingOrder});
            m_vista->modelController()->setSortRules(reglas);
            // Under groups the records are ordered inside each group, and the first of one may
            // well come before the last of another. The order is checked right after sorting
            // because a record changed later may keep its place.
            if (m_vista->GetColumnasDeGrupo().isEmpty())
                enOrden(reglas);
            break;
        }
        // Gives -1, 0 or 1: no grouping, first level or second level.
        case 1: m_vista->getColumn(columna)->setGroupIndex(m_azar.bounded(3) - 1); break;
        case 2:
            m_vista->filter()->Pon({Ventas::Importe, GridFilterValueCondition::MayorOIgual, m_azar.bounded(900.0)});
            break;
        case 3: m_vista->filter()->clear(); break;
        case 4: m_modelo->Pon(n ? fila : 0, Azar()); break;
        case 5:
            // Stops at five records, so the walk never runs out of rows.
            if (n > 5)
                m_modelo->Quita(fila);
            break;
        case 6: {
            // Drawn before the condition, so the generator moves on equally whether or not the
            // change is made.
            const double importe = m_azar.bounded(100000) / 100.0;
            if (!m_vista->filter()->isActive() && n)
                m_modelo->Cambia(fila, importe);
            break;
        }
        // fila is a row of the model and focus goes by shown rows, so it has to be translated
        // first.
        case 7: m_vista->setFocusedRowIndex(m_vista->FilaDeModelo(fila), {}, 0); break;
        default: m_vista->modelController()->AbreGrupos(m_azar.bounded(2)); break;
        }
        Comprueba();
        // A failed check in Comprueba returns from Comprueba and not from here. Without this the
        // walk would go on, and the step that broke things would be lost.
        if (QTest::currentTestFailed())
            QFAIL(qPrintable(QStringLiteral("step %1").arg(paso)));
    }
}

void tst_rejilla_avanzada::agrupaYSuma()
{
    m_vista->options()->setGroupsHeader(true);
    m_vista->options()->setGroupSummaryPlace(SummaryBelowGroup);
    m_vista->getColumn(Ventas::Importe)->setDefaultGroupSummary(SummarySum);
    m_vista->getColumn(Ventas::Familia)->setGroupIndex(0);
    const auto* control = m_vista->modelController();
    // The expected sums, one per family. The empty family is a key like any other and must get its
    // own group, which the count of groups below confirms.
    QHash<QString, double> sumas;
    for (const Venta& venta : qAsConst(m_modelo->ventas))
        sumas[venta.familia] += venta.importe;
    int grupos = 0;
    for (int i = 0; const GridRow* fila = m_vista->getRow(i); ++i)
        if (fila->tipo == GridRow::Grupo) {
            // In a row of a group, n is the number of the group; in a row of a record it is the
            // row in the model.
            const double suma = control->GetSuma(Ventas::Importe, SummarySum, fila->n).toDouble();
            QVERIFY(qAbs(suma - sumas.value(control->GetGrupo(fila->n).valor.toString())) < 0.001);
            ++grupos;
        }
    QCOMPARE(grupos, sumas.size());
    // Its title says also there that not all are shown.
    const auto titulos = [this] {
        QCoreApplication::processEvents();
        return m_vista->grab({0, 0, m_vista->width(), 30}).toImage();
    };
    const QImage todas = titulos();
    // No record has this family, so the condition lets every one pass. The rows stay the same, and
    // a difference between the pictures must come from the title.
    m_vista->filter()->Pon({Ventas::Familia, GridFilterValueCondition::Distinto, QStringLiteral("ninguna")});
    QVERIFY(titulos() != todas);
    m_vista->filter()->clear();
    QCOMPARE(titulos(), todas);
    QCoreApplication::processEvents();
    Foto("avanzada_grupos");
    // Closed with the keyboard; its sums stay, and those of the footer.
    const double antes = control->GetSuma(Ventas::Importe, SummarySum).toDouble();
    const int filas = control->GetFilas().size();
    // Row 0 is the first group. Left closes it, so its records go and the row right behind it,
    // number 1, is that of its sums.
    m_vista->setFocusedRowIndex(0, {}, 0);
    QTest::keyClick(m_vista, Qt::Key_Left);
    QVERIFY(control->GetFilas().size() < filas);
    QCOMPARE(int(control->GetFilas().at(1).tipo), int(GridRow::Sumas));
    QCOMPARE(control->GetSuma(Ventas::Importe, SummarySum).toDouble(), antes);
    QTest::keyClick(m_vista, Qt::Key_Right);
    QCOMPARE(control->GetFilas().size(), filas);
    // Behind the last record stand the sums of its group.
    QTest::keyClick(m_vista, Qt::Key_End, Qt::ControlModifier);
    // The last row, filas - 1, holds the sums of the last group. Focus passes over it: Ctrl+End
    // stops one row earlier, and Down finds nowhere to go.
    QCOMPARE(m_vista->focusedRowIndex(), filas - 2);
    QTest::keyClick(m_vista, Qt::Key_Down);
    QCOMPARE(m_vista->focusedRowIndex(), filas - 2);
    // Up there a column has its own menu, and not that of the title below it.
    connect(m_vista, &GridTableView::contextMenu, m_vista, [](ContextMenuEventArgs* menu) {
        // Marked as handled, since the case picks the entry itself by its text.
        menu->setHandled();
        for (QAction* accion : menu->contextMenu()->actions())
            if (accion->text() == "Desagrupar")
                accion->trigger();
    });
    const QPoint ficha(20, 15);
    QWidget* franja = m_vista->childAt(ficha);
    QContextMenuEvent menu(QContextMenuEvent::Mouse, ficha, franja->mapToGlobal(ficha));
    // sendEvent returns after the event has been dealt with, so the column must be ungrouped by
    // the next line.
    QCoreApplication::sendEvent(franja, &menu);
    QCOMPARE(m_vista->getColumn(Ventas::Familia)->groupIndex(), -1);
}

void tst_rejilla_avanzada::elTecladoVaPorLasFilasQueSeVen()
{
    GridSortColumnRules reglas;
    reglas.Pon({Ventas::Importe, Qt::DescendingOrder});
    m_vista->modelController()->setSortRules(reglas);
    QSignalSpy filas(m_vista, &GridTableView::focusRowChanged);
    m_vista->setFocusedRowIndex(0, {}, 0);
    QTest::keyClick(m_vista, Qt::Key_Down);
    QTest::keyClick(m_vista, Qt::Key_Down, Qt::ShiftModifier);
    // One signal for each move: to row 0, to 1 and to 2. The plain Down selects row 1 alone and
    // Shift adds row 2, hence two selected rows.
    QCOMPARE(filas.size(), 3);
    QCOMPARE(m_vista->focusedRowIndex(), 2);
    const QVector<int> elegidas = m_vista->FilasElegidas();
    QCOMPARE(elegidas.size(), 2);
    // The selected rows are numbers of the model but come in the order shown, here from the larger
    // amount to the smaller.
    QVERIFY(m_modelo->ventas.at(elegidas.at(0)).importe >= m_modelo->ventas.at(elegidas.at(1)).importe);
    QTest::keyClick(m_vista, Qt::Key_End, Qt::ControlModifier);
    QCOMPARE(m_vista->focusedRowIndex(), m_modelo->ventas.size() - 1);
    QVERIFY(m_vista->verticalScrollBar()->value() > 0);
}

void tst_rejilla_avanzada::elRatonNoMueveLaLista()
{
    // Goes from shown row to model row, to the rectangle in the viewport, to a point in the grid.
    // The clicks are sent to the window, so Qt itself finds the widget under the pointer, as with
    // a real mouse.
    const auto lugarDe = [this](int fila, int columna) {
        const QModelIndex celda = m_modelo->index(m_vista->getRow(fila)->modelRowIndex(), columna);
        return m_vista->viewport()->mapTo(m_rejilla.get(), m_vista->visualRect(celda).center());
    };
    QWindow* ventana = m_rejilla->windowHandle();
    QTest::mouseClick(ventana, Qt::LeftButton, {}, lugarDe(1, Ventas::Familia));
    // Moved by the scroll bar, so the focused row 1 is left behind. The double click must then
    // take the focus without moving the list.
    m_vista->verticalScrollBar()->setValue(m_vista->verticalScrollBar()->maximum());
    const int lugar = m_vista->verticalScrollBar()->value();
    const int ultima = m_modelo->ventas.size() - 2;
    int abierta = -1;
    connect(m_vista, &GridTableView::rowDblClicked, this,
            [&abierta](RowClickEventArgs* args) { abierta = args->row()->modelRowIndex(); });
    QTest::mouseDClick(ventana, Qt::LeftButton, {}, lugarDe(ultima, Ventas::Fecha));
    QCOMPARE(m_vista->verticalScrollBar()->value(), lugar);
    QCOMPARE(m_vista->focusedRowIndex(), ultima);
    QCOMPARE(abierta, m_vista->getRow(ultima)->modelRowIndex());
}

void tst_rejilla_avanzada::trasQuitarUnaFilaSigueLaVecina()
{
    GridSortColumnRules reglas;
    reglas.Pon({Ventas::Importe, Qt::AscendingOrder});
    m_vista->modelController()->setSortRules(reglas);
    m_vista->setFocusedRowIndex(10, {}, 0);
    // Read before the removal, because that shifts the model rows. What stood at shown row 11 must
    // stand at 10 afterwards and have the focus.
    const double siguiente = m_modelo->ventas.at(m_vista->getRow(11)->modelRowIndex()).importe;
    m_modelo->Quita(m_vista->focusedRow()->modelRowIndex());
    QCOMPARE(m_vista->focusedRowIndex(), 10);
    QCOMPARE(m_modelo->ventas.at(m_vista->focusedRow()->modelRowIndex()).importe, siguiente);
}

void tst_rejilla_avanzada::unaFilaNuevaNoMueveLasDemas()
{
    GridSortColumnRules reglas;
    reglas.Pon({Ventas::Importe, Qt::AscendingOrder});
    m_vista->modelController()->setSortRules(reglas);
    // The articles in shown order. It reads n as a model row, so it may be called only while there
    // are no groups.
    const auto articulos = [this] {
        QStringList textos;
        for (int i = 0; const GridRow* fila = m_vista->getRow(i); ++i)
            textos << m_modelo->ventas.at(fila->n).articulo;
        return textos;
    };
    // One that is being written keeps its place, though it belongs to the end now.
    m_modelo->Cambia(m_vista->getRow(5)->n, 5000);
    QStringList antes = articulos();
    // Amounts come in whole cents, so a thousandth more places the new record behind row 20 and
    // before the next larger amount: at 21. It enters the model at row 7, so many model rows shift
    // at the same time.
    const double importe = m_modelo->ventas.at(m_vista->getRow(20)->n).importe + 0.001;
    m_modelo->Pon(7, {"Té", "nuevo", importe, QDate(2026, 2, 2), false});
    const int donde = articulos().indexOf("nuevo");
    QCOMPARE(donde, 21);
    antes.insert(donde, "nuevo");
    QCOMPARE(articulos(), antes);
    // One under edit is shown, whatever the filter says, and also in a closed group.
    m_vista->filter()->Pon({Ventas::Importe, GridFilterValueCondition::MayorOIgual, 900.0});
    m_vista->getColumn(Ventas::Familia)->setGroupIndex(0);
    m_vista->getRow(0);
    m_vista->modelController()->AbreGrupos(false);
    // On just while the record goes in. Its amount of 1 fails the limit of 900 and its group is
    // closed, yet it must still be shown after the switch is off again.
    m_vista->modelController()->SetMuestraNuevas(true);
    m_modelo->Pon(0, {"Té", "otro", 1, QDate(2026, 2, 2), false});
    m_vista->modelController()->SetMuestraNuevas(false);
    // A shown record stands below the row of its group, so its place is at least 1.
    QVERIFY(m_vista->FilaDeModelo(0) > 0);
}

void tst_rejilla_avanzada::seEligenCeldas()
{
    m_vista->options()->setSelectionPolicy(SelectCells);
    m_vista->setFocusedRowIndex(2, {}, 0);
    // Right goes to Articulo, Shift+Right adds Importe and Shift+Down adds row 3. That makes a
    // block of two rows by two columns, as the loop checks on row 3.
    QTest::keyClick(m_vista, Qt::Key_Right);
    QTest::keyClick(m_vista, Qt::Key_Right, Qt::ShiftModifier);
    QTest::keyClick(m_vista, Qt::Key_Down, Qt::ShiftModifier);
    QCOMPARE(m_vista->FilasElegidas().size(), 2);
    QCoreApplication::processEvents();
    Foto("avanzada_celdas");
    for (int columna = 0; columna < Ventas::NumeroColumnas; ++columna) {
        const bool elegida = columna == Ventas::Articulo || columna == Ventas::Importe;
        QCOMPARE(m_vista->CeldaElegida(m_vista->getRow(3)->n, columna), elegida);
    }
    // A record at the front pushes all the model rows down by one; the selected cells must go with
    // their records.
    m_modelo->Pon(0, Azar());
    QVERIFY(m_vista->CeldaElegida(m_vista->FilasElegidas().at(0), Ventas::Articulo));
    m_vista->deselectAll();
    QVERIFY(m_vista->FilasElegidas().isEmpty());
}

void tst_rejilla_avanzada::lasFilasSonTanAltasComoSusTextos()
{
    // Written without a signal, before automatic heights are switched on, so the heights have to
    // be taken from the text as it is then.
    m_modelo->ventas[1].articulo = QString("Un texto que no cabe en una sola línea ").repeated(4);
    m_vista->options()->setRowAutoHeight(true);
    const auto alto = [this](int fila) {
        return m_vista->visualRect(m_modelo->index(fila, Ventas::Articulo)).height();
    };
    // Waits, as the heights need not be ready at once. The next row must then begin exactly where
    // the tall one ends.
    QTRY_VERIFY(alto(1) > 3 * alto(0));
    QCOMPARE(m_vista->visualRect(m_modelo->index(2, 0)).top(),
             m_vista->visualRect(m_modelo->index(1, 0)).top() + alto(1));
    Foto("avanzada_altas");
    m_vista->verticalScrollBar()->setValue(m_vista->verticalScrollBar()->maximum());
    // Scrolled to the end, a point just above the lower edge must still hit a row. A scroll range
    // longer than the sum of the heights would leave empty space there.
    QVERIFY(m_vista->indexAt({5, m_vista->viewport()->height() - 5}).isValid());
}

void tst_rejilla_avanzada::lasColumnasSonTanAnchasComoSusTextos()
{
    // The shown text has 40 decimals besides the whole part and the separator, so it is wider than
    // 40 zeros. A width taken from the plain value would be too small.
    constexpr int decimales = 40;
    PonImportes(decimales);
    m_vista->bestFit(Ventas::Importe);
    QVERIFY(m_vista->getColumn(Ventas::Importe)->width() >
            m_vista->fontMetrics().horizontalAdvance(QString(decimales, '0')));
}

void tst_rejilla_avanzada::seEligeEntreLosValoresDeLaColumna()
{
    m_vista->getColumn(Ventas::Articulo)->setEditorType(EditorComboBox);
    m_vista->setFocusedRowIndex(0, {}, 0);
    QVERIFY(m_vista->EditaCelda(Ventas::Articulo));
    auto* eleccion = qobject_cast<QComboBox*>(m_vista->indexWidget(m_vista->currentIndex()));
    QVERIFY(eleccion);
    QSet<QString> articulos;
    for (const Venta& venta : qAsConst(m_modelo->ventas))
        articulos << venta.articulo;
    // The list offers each article once, though records share them.
    QCOMPARE(eleccion->count(), articulos.size());
    QCOMPARE(eleccion->currentText(), m_modelo->ventas.at(0).articulo);
    // Picks an entry other than the current one, the first or else the second. Its text is read
    // before endEdit, while the editor is sure to exist.
    eleccion->setCurrentIndex(eleccion->currentIndex() ? 0 : 1);
    const QString elegido = eleccion->currentText();
    m_vista->endEdit(true);
    QCOMPARE(m_modelo->ventas.at(0).articulo, elegido);
}

void tst_rejilla_avanzada::unaCeldaSeEscribeConElTeclado()
{
    GridSortColumnRules reglas;
    reglas.Pon({Ventas::Fecha, Qt::AscendingOrder});
    m_vista->modelController()->setSortRules(reglas);
    m_vista->setFocusedRowIndex(3, {}, 0);
    m_vista->setFocusedColumnIndex(Ventas::Articulo, {}, 0);
    // Kept before editing, to find the record in the model afterwards. The order goes by Fecha, so
    // a new article does not affect it.
    const int fila = m_vista->focusedRow()->modelRowIndex();
    QTest::keyClick(m_vista, Qt::Key_Return);
    QVERIFY(m_vista->isEditing());
    // The model must end up with exactly this text, so typing has to replace what the editor held
    // and not add to it.
    QTest::keyClicks(m_vista->indexWidget(m_vista->currentIndex()), "Nuevo");
    QTest::keyClick(m_vista->indexWidget(m_vista->currentIndex()), Qt::Key_Return);
    QTRY_VERIFY(!m_vista->isEditing());
    QCOMPARE(m_modelo->ventas.at(fila).articulo, QString("Nuevo"));
    // No editor opens where the model allows none, or where somebody else has done the work.
    m_vista->setFocusedColumnIndex(Ventas::Fecha, {}, EnterKey);
    QVERIFY(!m_vista->isEditing());
    connect(m_vista, &GridTableView::editorStarting, m_vista, [](EditorEventArgs* args) { args->setHandled(); });
    m_vista->setFocusedColumnIndex(Ventas::Articulo, {}, EnterKey);
    QVERIFY(!m_vista->isEditing());
}

void tst_rejilla_avanzada::seFiltraPorUnaFechaEntera()
{
    connect(m_vista, &GridTableView::contextMenu, m_vista, [](ContextMenuEventArgs* menu) {
        menu->setHandled();
        for (QAction* accion : menu->contextMenu()->actions())
            if (accion->text() == "Filtrar...")
                accion->trigger();
    });
    const int desde = GridFilterValueCondition::MayorOIgual;
    // Queued before the menu is opened, because the modal dialog runs its own event loop inside
    // sendEvent. The timer fires in that loop; code placed after sendEvent would come too late.
    QTimer::singleShot(0, m_vista, [desde] {
        QWidget* dialogo = qApp->activeModalWidget();
        QVERIFY(dialogo);
        dialogo->findChild<QComboBox*>()->setCurrentIndex(desde);
        auto* valor = dialogo->findChild<ZLineEdit*>();
        // This is no date, so Return must leave the dialog open with a reason to show. Three
        // Backspaces take away the blank and "no", and 1/7/2026 is accepted.
        QTest::keyClicks(valor, "1/7/2026 no");
        QTest::keyClick(dialogo, Qt::Key_Return);
        QVERIFY(dialogo->isVisible() && !valor->GetMotivo().isEmpty());
        for (int i = 0; i < 3; ++i)
            QTest::keyClick(valor, Qt::Key_Backspace);
        QTest::keyClick(dialogo, Qt::Key_Return);
        QVERIFY(!dialogo->isVisible());
    });
    const QPoint titulo(m_vista->visualRect(m_modelo->index(0, Ventas::Fecha)).center().x(), 10);
    QWidget* titulos = m_vista->childAt(titulo);
    QContextMenuEvent menu(QContextMenuEvent::Mouse, titulo, titulos->mapToGlobal(titulo));
    QCoreApplication::sendEvent(titulos, &menu);
    // The day comes first: 1 July, not 7 January. The condition holds a date and not the typed
    // text.
    QCOMPARE(m_vista->filter()->condition(0).GetValor(), QVariant(QDate(2026, 7, 1)));
    // Nothing but a text is known where the first row has no day.
    const auto filas = [this] {
        m_vista->modelController()->Asegura();
        return m_vista->modelController()->GetRegistros();
    };
    const auto leidas = filas();
    QVERIFY(!leidas.isEmpty() && leidas.size() < m_modelo->rowCount());
    // The same limit given as plain text must find the same records as the date did.
    m_vista->filter()->Pon({Ventas::Fecha, GridFilterValueCondition::MayorOIgual, "1/7/2026"});
    QCOMPARE(filas(), leidas);
}

void tst_rejilla_avanzada::unDiaSonTodosSusMomentos()
{
    using C = GridFilterValueCondition;
    const QDateTime sube(QDate(2026, 10, 31), QTime(23, 50, 20));
    // A text covers all the time it names. The value is 23:50:20, so "31/10/2026" and "31/10/2026
    // 23:50" both equal it, while "31/10/2026 0:00" names one minute and the value is later than
    // that.
    const std::tuple<const char*, C::EOperador, bool> casos[] = {
        {"31/10/2026", C::Igual, true},        {"31/10/2026", C::Distinto, false},
        {"31/10/2026", C::MenorOIgual, true},  {"30/10/2026", C::MenorOIgual, false},
        {"1/11/2026", C::MayorOIgual, false},  {"31/10/2026 0:00", C::MenorOIgual, false},
        {"31/10/2026 23:50", C::Igual, true},  {"31/10/2026 23:50", C::MenorOIgual, true},
        {"31/10/2026 23:51", C::Igual, false}, {"31/10/2026 23:51", C::MayorOIgual, false}};
    for (const auto& [texto, operador, cumple] : casos)
        QVERIFY2(C(0, operador, GridModelController::LeeValor(texto, sube)).Cumple(sube) == cumple, texto);
}

void tst_rejilla_avanzada::unaCifraSeEncuentraComoSeVe()
{
    // "21,9" is found in 21,95 but "21,90" is not, as the digits must match those shown. A point
    // before three digits separates thousands, so "1.234" finds 1234.5 and not 1.234; in "21.90"
    // it is the decimal sign. Blanks do not matter.
    const std::tuple<const char*, double, bool> casos[] = {
        {"21,90", 21.9, true},        {"21,90", 21.95, false}, {"21,9", 21.95, true},      {"21.90", 21.9, true},
        {"114,00", 114, true},        {"1234", 1234.5, true},  {"1234,50", 1234.5, true},  {"1.234,50", 1234.5, true},
        {"1.234", 1234.5, true},      {"1.234", 1.234, false}, {",5", 1234.5, true},       {"-3,10", -3.1, true},
        {"1.234.567", 1234567, true}, {"una", 1, false},       {"1 234,50 ", 1234.5, true}};
    for (const auto& [texto, valor, cumple] : casos)
        QVERIFY2(GridFilterValueCondition(0, GridFilterValueCondition::Contiene, texto).Cumple(valor) == cumple, texto);

    // Also where the column shows fewer decimals than there are.
    PonImportes(1);
    m_modelo->Cambia(3, 1043.2765);
    // The column shows 1043,3 for 1043.2765. Equality must hold both for the number seen and for
    // the number stored, and Distinto with the number seen must leave the record out.
    const std::tuple<GridFilterValueCondition::EOperador, QVariant, bool> condiciones[] = {
        {GridFilterValueCondition::Contiene, "1043,3", true},
        {GridFilterValueCondition::Igual, 1043.3, true},
        {GridFilterValueCondition::Igual, 1043.2765, true},
        {GridFilterValueCondition::Distinto, 1043.3, false}};
    for (const auto& [operador, valor, cumple] : condiciones) {
        m_vista->filter()->Pon({Ventas::Importe, operador, valor});
        m_vista->modelController()->Asegura();
        QCOMPARE(m_vista->modelController()->GetRegistros().contains(3), cumple);
    }
}

void tst_rejilla_avanzada::lasBandasTienenVariasLineas()
{
    m_rejilla->setViewType(BandedTableView);
    // The other type brings another root view, so the pointer is fetched again, and the model that
    // init gave to the earlier view is set on this one.
    m_vista = m_rejilla->rootView();
    auto* vista = qobject_cast<GridBandedTableView*>(m_vista);
    QVERIFY(vista);
    const int que = vista->addBand("Qué")->index(), cuanto = vista->addBand("Cuánto")->index();
    vista->setModel(m_modelo, {});
    vista->getColumn(Ventas::Familia)->setBandIndex(que);
    vista->getColumn(Ventas::Articulo)->setBandIndex(que);
    // Puts Articulo on the second line of its band, below Familia. Importe spans both lines of its
    // own band, so its cells are twice as high.
    vista->getColumn(Ventas::Articulo)->setRowIndex(1);
    vista->getColumn(Ventas::Importe)->setBandIndex(cuanto);
    vista->getColumn(Ventas::Importe)->setRowSpan(2);
    vista->getColumn(Ventas::Familia)->setWidth(180);
    vista->getColumn(Ventas::Fecha)->setFixedKind(FixedRight);
    m_rejilla->resize(420, 300);
    QCoreApplication::processEvents();
    Foto("avanzada_bandas");
    const QRect familia = vista->visualRect(m_modelo->index(0, Ventas::Familia));
    const QRect articulo = vista->visualRect(m_modelo->index(0, Ventas::Articulo));
    // The bottom of a QRect is its last pixel line, top + height - 1, so one more pixel is where
    // the next cell begins.
    QCOMPARE(articulo.topLeft(), familia.bottomLeft() + QPoint(0, 1));
    QCOMPARE(articulo.width(), familia.width());
    QCOMPARE(vista->visualRect(m_modelo->index(0, Ventas::Importe)).height(), 2 * familia.height());
    QCOMPARE(vista->indexAt(articulo.center()), m_modelo->index(0, Ventas::Articulo));
    // Fixed columns stay where they are.
    const QRect fecha = vista->visualRect(m_modelo->index(0, Ventas::Fecha));
    // The grid was made narrow above so that there is something to scroll. The fixed date column
    // must not move with the rest.
    vista->horizontalScrollBar()->setValue(40);
    QCOMPARE(vista->visualRect(m_modelo->index(0, Ventas::Fecha)), fecha);
}

void tst_rejilla_avanzada::laDisposicionVuelveASusColumnas()
{
    // The stored layout finds its columns again by these names, not by their position.
    const char* const nombres[] = {"FAMILIA", "ARTICULO", "IMPORTE", "FECHA", "PAGADA"};
    for (int i = 0; i < Ventas::NumeroColumnas; ++i)
        m_vista->getColumn(i)->SetNombre(nombres[i]);
    m_vista->getColumn(Ventas::Importe)->setWidth(211);
    m_vista->getColumn(Ventas::Familia)->setGroupIndex(0);
    m_vista->filter()->Pon({Ventas::Importe, GridFilterValueCondition::MayorOIgual, 100.5});
    GridSortColumnRules reglas;
    reglas.Pon({Ventas::Importe, Qt::DescendingOrder});
    m_vista->modelController()->setSortRules(reglas);
    const QTemporaryDir carpeta;
    QVERIFY(m_rejilla->saveLayoutToFile(carpeta.filePath("a")));
    // Later the solution has one column for another, and its columns stand elsewhere.
    const int esta[] = {Ventas::Articulo, Ventas::Importe, Ventas::Fecha, Ventas::Familia};
    m_vista->setModel(m_modelo, {});
    m_vista->getColumn(4)->SetNombre("NUEVA");
    for (int i = 0; i < 4; ++i)
        m_vista->getColumn(i)->SetNombre(nombres[esta[i]]);
    QVERIFY(m_rejilla->loadLayoutFromFile(carpeta.filePath("a")));
    QCOMPARE(m_vista->getColumn(1)->width(), 211);
    QCOMPARE(m_vista->getColumn(3)->groupIndex(), 0);
    // Column 0 was Familia when the layout was stored. A layout applied by position would group it
    // here.
    QCOMPARE(m_vista->getColumn(0)->groupIndex(), -1);
    QCOMPARE(m_vista->modelController()->sortRules().rule(0).column(), 1);
    QCOMPARE(m_vista->filter()->condition(0).GetValor(), QVariant(100.5));
    // Nothing was ever written under this name, so loading must report failure.
    QVERIFY(!m_rejilla->loadLayoutFromFile(carpeta.filePath("b")));
}

void tst_rejilla_avanzada::unaDisposicionRotaNoCambiaNada_data()
{
    QTest::addColumn<QByteArray>("bytes");
    QTest::newRow("empty") << QByteArray();
    QTest::newRow("foreign") << QByteArray("<otra version='1'/>");
    QTest::newRow("later") << QByteArray("<rejilla version='9'><columna nombre='0' ancho='300'/></rejilla>");
    // Begins like a good layout and lacks its end. The width of 300 is read before the error is
    // met, so nothing may be applied until the whole text has been read.
    QTest::newRow("cut") << QByteArray("<rejilla version='1'><columna nombre='0' ancho='300'/>");
    // The length is given because the first byte is a zero, at which a plain C string would end.
    QTest::newRow("binary") << QByteArray("\0\xff\x01<rejilla", 11);
}

void tst_rejilla_avanzada::unaDisposicionRotaNoCambiaNada()
{
    QFETCH(QByteArray, bytes);
    QBuffer buffer(&bytes);
    QVERIFY(buffer.open(QIODevice::ReadOnly));
    QVERIFY(!m_rejilla->loadLayoutFromDevice(&buffer));
    // The width a column has before any loading. Two of the texts ask for 300, so a partial load
    // would be seen here.
    QCOMPARE(m_vista->getColumn(0)->width(), 100);
}

void tst_rejilla_avanzada::imprimeEnUnFichero()
{
    const QTemporaryDir carpeta;
    QPrinter impresora;
    impresora.setOutputFormat(QPrinter::PdfFormat);
    impresora.setOutputFileName(carpeta.filePath("ventas.pdf"));
    QVERIFY(m_vista->print(&impresora));
    QFile fichero(carpeta.filePath("ventas.pdf"));
    QVERIFY(fichero.open(QIODevice::ReadOnly));
    const QByteArray pdf = fichero.readAll();
    QVERIFY(pdf.startsWith("%PDF"));
    // The line break belongs to the search: without it the page tree, "/Type /Pages", would be
    // counted as well.
    const int paginas = pdf.count("/Type /Page\n");
    QVERIFY(paginas >= 2);
    // As somebody asks for them who lacks one.
    impresora.setPrintRange(QPrinter::PageRange);
    // Prints the first page alone and then the last alone, into the same file. Each time it must
    // hold a single page.
    for (const int desde : {1, paginas}) {
        impresora.setFromTo(desde, desde);
        QVERIFY(m_vista->print(&impresora));
        QFile una(fichero.fileName());
        QVERIFY(una.open(QIODevice::ReadOnly));
        QCOMPARE(una.readAll().count("/Type /Page\n"), 1);
    }
    if (!qEnvironmentVariableIsEmpty("FOTOS"))
        QFile::copy(fichero.fileName(), qEnvironmentVariable("FOTOS") + "/ventas.pdf");
}

/// Whichever columns are fixed, screen readers find one table, of what is shown.
void tst_rejilla_avanzada::unLectorEncuentraUnaTabla()
{
    m_vista->getColumn(Ventas::Importe)->setFixedKind(FixedLeft);
    m_vista->getColumn(Ventas::Importe)->setDefaultGroupSummary(SummarySum);
    m_vista->getColumn(Ventas::Familia)->setGroupIndex(0);
    m_vista->options()->setGroupSummaryPlace(SummaryBelowGroup);
    QCoreApplication::processEvents();
    QAccessibleInterface* lector = QAccessible::queryAccessibleInterface(m_vista);
    QVERIFY(lector && lector->tableInterface());
    QCOMPARE(lector->role(), QAccessible::Table);
    QAccessibleTableInterface& tabla = *lector->tableInterface();
    const auto textos = [&tabla](int fila) {
        QStringList celdas;
        for (int i = 0; i < tabla.columnCount(); ++i)
            celdas << tabla.cellAt(fila, i)->text(QAccessible::Name);
        return celdas;
    };
    // Importe comes first because it is fixed on the left, and Familia is missing because the view
    // is grouped by it.
    const QVector<int> columnas{Ventas::Importe, Ventas::Articulo, Ventas::Fecha, Ventas::Pagada};
    QCOMPARE(tabla.columnCount(), columnas.size());
    // A copy, because a group is closed further down and the number of rows before that is still
    // needed.
    const QVector<GridRow> filas = m_vista->modelController()->GetFilas();
    // The additional row is the footer with the totals, read as the last row after the loop.
    QCOMPARE(tabla.rowCount(), filas.size() + 1);
    for (int i = 0; i < filas.size(); ++i) {
        const QStringList celdas = textos(i);
        const GridRow& fila = filas.at(i);
        for (int c = 0; c < columnas.size() && fila.tipo == GridRow::Registro; ++c)
            QCOMPARE(celdas.at(c), GridModelController::TextoDe(m_modelo->Valor(fila.n, columnas.at(c))));
        // A group has text in its first cell and empty ones after it, so that every row has the
        // same number of cells.
        if (fila.tipo == GridRow::Grupo)
            QCOMPARE(celdas, (QStringList{celdas.at(0), "", "", ""}));
        if (fila.tipo != GridRow::Registro)
            QVERIFY(celdas.at(0).startsWith(fila.tipo == GridRow::Grupo ? "Familia: " : "SUM="));
    }
    QVERIFY(textos(filas.size()).at(0).startsWith("SUM="));
    // Going from parent to child and back must give the same place and the same parent. The
    // headers are the first children, which is why child(2) is the header of column 2 below.
    for (int i = 0; i < lector->childCount(); ++i) {
        QCOMPARE(lector->indexOfChild(lector->child(i)), i);
        QCOMPARE(lector->child(i)->parent(), lector);
    }
    QCOMPARE(lector->child(0)->text(QAccessible::Name), QString("Importe"));
    QCOMPARE(tabla.cellAt(1, 2)->tableCellInterface()->columnHeaderCells().value(0), lector->child(2));

    // The cell under the pointer, and the one that has the keyboard.
    m_vista->setFocusedRowIndex(1, {}, 0);
    // From row 1 to row 2, both below the first group. Row 2 is read as a record from here on, so
    // that group needs at least two of them.
    QTest::keyClick(m_vista, Qt::Key_Down);
    QAccessibleInterface* actual = tabla.cellAt(2, columnas.indexOf(m_vista->focusedColumnIndex()));
    QVERIFY(lector->focusChild()->state().focused && lector->focusChild()->state().selected);
    QCOMPARE(lector->focusChild()->tableCellInterface()->rowIndex(), 2);
    QCOMPARE(tabla.selectedRows(), QList<int>{2});
    actual = tabla.cellAt(2, 1);
    QVERIFY(actual->state().editable && !tabla.cellAt(2, 0)->state().editable);
    // Both rect and childAt work in screen coordinates, so the middle of a cell must lead back to
    // that cell.
    QCOMPARE(lector->childAt(actual->rect().center().x(), actual->rect().center().y()), actual);
    QCOMPARE(tabla.cellAt(2, 3)->state().checked, m_modelo->ventas.at(filas.at(2).n).pagada);

    QAccessibleInterface* grupo = tabla.cellAt(0, 0);
    QVERIFY(!grupo->state().collapsed && grupo->text(QAccessible::Name).endsWith(", abierto"));
    // The interface obtained before the toggle is asked again after it, and must report the new
    // state itself.
    grupo->actionInterface()->doAction(QAccessibleActionInterface::toggleAction());
    QVERIFY(grupo->state().collapsed);
    QVERIFY(tabla.rowCount() < filas.size() + 1);
}

/// A reader may ask again for what it has found before.
void tst_rejilla_avanzada::unaCeldaLeidaSigueASuFila()
{
    // Has the view build its rows first, so that what this reads from the model is not counted
    // below.
    m_vista->getRow(0);
    const int leidas = m_modelo->leidas;
    QAccessibleTableInterface& tabla = *QAccessible::queryAccessibleInterface(m_vista)->tableInterface();
    QAccessibleInterface* celda = tabla.cellAt(5, Ventas::Importe);
    const QString texto = celda->text(QAccessible::Name);
    QCOMPARE(texto, GridModelController::TextoDe(m_modelo->ventas.at(5).importe));
    QCOMPARE(m_modelo->leidas, leidas); // not one record more

    const double importe = m_modelo->ventas.at(5).importe;
    GridSortColumnRules reglas;
    reglas.Pon({Ventas::Importe, Qt::DescendingOrder});
    m_vista->modelController()->setSortRules(reglas);
    // The record moves from model row 5 to 6, and the sorting has moved it among the shown rows.
    // The old interface must still speak for it, and asking for its cell again must give the same
    // object.
    m_modelo->Pon(0, Azar());
    QCOMPARE(celda->text(QAccessible::Name), texto);
    QCOMPARE(celda->tableCellInterface()->rowIndex(), m_vista->FilaDeModelo(6));
    QCOMPARE(tabla.cellAt(m_vista->FilaDeModelo(6), Ventas::Importe), celda);

    // An interface whose record is not shown stays callable: it says it is invalid and answers
    // with empty text, no rectangle, no selection and no children.
    const auto esNadie = [](const QAccessibleInterface* quien) {
        return !quien->isValid() && quien->text(QAccessible::Name).isEmpty() && quien->rect().isNull() &&
               !quien->state().selected && quien->childCount() == 0;
    };
    m_vista->filter()->Pon({Ventas::Importe, GridFilterValueCondition::Distinto, importe});
    m_vista->getRow(0);
    QVERIFY(esNadie(celda));
    m_vista->filter()->clear();
    m_vista->getRow(0);
    // A filtered record comes back, and its old interface with it. After Quita the record is gone
    // for good, and the interface must not pass to the one that takes its row.
    QVERIFY(celda->isValid());
    m_modelo->Quita(6);
    QVERIFY(esNadie(celda));
    // Cells out of range also give an interface that can be asked, not a null pointer.
    QVERIFY(esNadie(tabla.cellAt(1000, 0)) && esNadie(tabla.cellAt(0, 1000)));

    const QAccessible::Id primera = QAccessible::uniqueId(tabla.cellAt(0, 0));
    QVERIFY(QAccessible::accessibleInterface(primera));
    // Destroying the grid must take its cells out of Qt's register, or a reader holding the id
    // would reach a deleted object.
    m_rejilla.reset();
    QVERIFY(!QAccessible::accessibleInterface(primera));
}

// Creates the application object and runs the slots in the order declared. The class with Q_OBJECT
// stands in a source file, so the generated moc code has to be included after it.
QTEST_MAIN(tst_rejilla_avanzada)
#include "tst_rejilla_avanzada.moc"
