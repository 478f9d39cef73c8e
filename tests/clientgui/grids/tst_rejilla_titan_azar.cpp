/*
 * Checks a sales grid by driving it with seeded random steps and comparing it after each one with
 * a model kept by the test. initTestCase adds an invoice with six lines through a second session,
 * m_otro, and copies the sale lines it reads back into m_lineas. siempreDiceLaVerdad mirrors each
 * change of the grid's list in lista, then works out the expected rows and sums from lista,
 * m_lineas and the current filter. A new kind of step must therefore update the grid and this
 * model together, or the next comparison fails.
 */
#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "tests/clientgui/lists/BancoListas.h"
#include "tests/core/values/Semillas.h"

#include <random>

using namespace Qtitan;

/// All lines sold, through random steps of the user while somebody else changes them: the advanced grid always shows
/// the rows, sums, groups and order that a plain loop over the records says.
class tst_rejilla_titan_azar : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void siempreDiceLaVerdad();

    // Takes arguments, so Qt Test doesn't run it as a test. One text collected here is enough to
    // fail the step being checked.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Column indexes of the grid, 0 to 7; the random choices of a column use hasta(8) to match.
    enum { Articulo, Familia, Numero, Fecha, Cliente, Cantidad, Precio, Importe };
    struct Linea
    {
        QString familia;
        double cantidad, importe;
    };
    // Replaces the entry stored under the same dir, so calling it again refreshes a changed line.
    // m_familias must be filled first, or the family stays empty.
    void Apunta(Ficha& linea)
    {
        m_lineas[linea.GetRegistro().GetDir()] = {m_familias.value(linea.Texto("ARTICULO")),
                                                  linea.Numero("CANTIDAD").toDouble(),
                                                  linea.Numero("IMPORTE").toDouble()};
    }

    QHash<QString, QString> m_familias; ///< the name, by article
    QHash<zdir, Linea> m_lineas;
    QList<zdir> m_pendientes; ///< those that can still be changed
    QString m_factura;
};

void tst_rejilla_titan_azar::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    Ficha factura = m_otro->Nueva("FACTURAS");
    factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
    m_otro->Agrega(factura);
    m_factura = factura.Texto("ID");
    for (int i = 0; i < 6; ++i) {
        Ficha linea = m_otro->Nueva("LINEAS");
        // Even i takes TES004 and odd i GRA001, with quantities 1 to 6. IMPORTE isn't set here;
        // Apunta takes it from the lines read back below.
        linea.Pon("FACTURA", m_factura).Pon("ARTICULO", i % 2 ? "GRA001" : "TES004").Pon("CANTIDAD", i + 1);
        linea.Pon("PRECIO", ZCDecimal("10.5"));
        m_otro->Agrega(linea);
        m_pendientes << linea.GetRegistro().GetDir();
    }
    m_otro->Confirma();
    QHash<QString, QString> nombres;
    // Articles hold only the ID of their family, so names are gathered first and then joined:
    // article to family ID to name.
    for (const Ficha& familia : m_otro->Lee("FAMILIAS", "ID"))
        nombres.insert(familia.Texto("ID"), familia.Texto("NAME"));
    for (const Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
        m_familias.insert(articulo.Texto("ID"), nombres.value(articulo.Texto("FAMILIA")));
    for (Ficha& linea : m_otro->Lee("LINEAS", "ID"))
        Apunta(linea);
}

void tst_rejilla_titan_azar::siempreDiceLaVerdad()
{
    auto* ventas = Muestra<ZCPVControlTitanGrid>(moTitanGrid, "VENTAS", "LINEAS", "ID");
    QVERIFY(ventas);
    GridTableView& vista = *ventas->findChild<Grid*>()->rootView();
    GridModelController& control = *vista.modelController();
    // The fixed seed gives the same numbers on every run. Adding or removing a call of hasta
    // shifts the choices of all later steps.
    std::mt19937 azar(1);
    // Gives 0 to n - 1, and 0 for n = 0, which avoids a division by zero.
    const auto hasta = [&azar](unsigned int n) { return n ? unsigned(azar() % n) : 0; };
    const QList<zdir> todas = m_lineas.keys();
    // The expected list. Its order matters too, because modelRowIndex() of a row is used below as
    // a position in it.
    ZCTabladir lista = ventas->GetLista()->GetTabladir();
    double minimo = -1; // of the filter
    const int pasos = EsPruebaLarga() ? 10000 : 150;
    for (int paso = 0; paso < pasos; ++paso) {
        const unsigned int que = hasta(13);
        // Must outlive donde, which points into its buffer.
        const QByteArray texto = QString("step %1, kind %2").arg(paso).arg(que).toLatin1();
        const char* donde = texto.constData();
        const zdir una = todas.at(int(hasta(unsigned(todas.size()))));
        bool ordenada = false;
        ZCTabladir quitadas;
        switch (que) {
        case 0:
        case 1: {
            GridSortColumnRules reglas;
            for (int i = int(hasta(3)); i > 0; --i)
                reglas.Pon({int(hasta(8)), hasta(2) ? Qt::AscendingOrder : Qt::DescendingOrder});
            control.setSortRules(reglas);
            ordenada = true;
            break;
        }
        // Gives -1 or 0: ungrouped, or grouped by family at the first level.
        case 2: vista.getColumn(Familia)->setGroupIndex(int(hasta(2)) - 1); break;
        case 3:
            // Two times in three a minimum from 0 to 11; otherwise -1, which stands for no filter.
            minimo = hasta(3) ? double(hasta(12)) : -1;
            if (minimo >= 0)
                control.filter()->Pon({Cantidad, GridFilterValueCondition::MayorOIgual, minimo});
            else
                control.filter()->clear();
            break;
        case 4: vista.getColumn(int(hasta(8)))->setFixedKind(int(hasta(3))); break;
        case 5: ventas->SelectDir(una); break;
        case 6:
            for (int i = 0; i < 3; ++i)
                ventas->AddToMultiSeleccion(todas.at(int(hasta(unsigned(todas.size())))));
            break;
        case 7:
            ventas->RemoveDir(una);
            if (lista.Contiene(una))
                lista.RemoveAt(unsigned(lista.LocalizarDir(una)), 1);
            break;
        case 8:
            ventas->AddDir(una);
            // A line already listed isn't added twice, so the grid must ignore the duplicate as
            // well.
            if (!lista.Contiene(una))
                lista.Add(una);
            break;
        case 9:
            // Read before onQuitar, since the check below needs the number selected before the
            // removal.
            ventas->GetMultiSeleccion(quitadas);
            ventas->onQuitar();
            break;
        case 10: ventas->invert(); break;
        case 11: { // somebody else
            const zdir suya = m_pendientes.at(int(hasta(unsigned(m_pendientes.size()))));
            for (Ficha& linea : m_otro->Lee("LINEAS", "ID", m_factura))
                if (linea.GetRegistro().GetDir() == suya) {
                    m_otro->Bloquea(linea);
                    linea.Pon("CANTIDAD", int(hasta(30)));
                    m_otro->Modifica(linea);
                    m_otro->Confirma();
                }
            // Reads the lines again so that m_lineas holds the new quantity and the amount now
            // stored.
            for (Ficha& linea : m_otro->Lee("LINEAS", "ID", m_factura))
                Apunta(linea);
            // The client asks now and then what others have changed; here it asks at once.
            GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
            QCoreApplication::processEvents();
            control.Pide(true);
            break;
        }
        case 12: {
            lista = ZCTabladir();
            // Each line is kept with a chance of about three in four, in the order of todas.
            for (const zdir linea : todas)
                if (hasta(4))
                    lista.Add(linea);
            ventas->SetTabladir(lista);
            break;
        }
        }
        control.Asegura();
        if (que == 9 || que == 10) {
            // The exact result isn't predicted here, only how many lines may go: as many as were
            // selected, or one if none was. With 6 lines and 2 selected, at least 4 must remain;
            // after invert none may be missing. The grid's list then becomes the expected one.
            QVERIFY2(ventas->GetLista()->GetTabladir().count() + qMax(quitadas.count(), unsigned(que == 9)) >=
                         lista.count(),
                     donde);
            lista = ventas->GetLista()->GetTabladir();
        }
        QVERIFY2(ventas->GetLista()->GetTabladir() == lista, donde);

        // The rows, by a plain loop.
        const auto estado = [&] {
            QVector<zdir> mostradas;
            QHash<QString, double> sumas;
            double total = 0, esperado = 0;
            int cuantas = 0;
            for (unsigned int i = 0; i < lista.count(); ++i) {
                const Linea& linea = m_lineas[lista.at(i)];
                if (linea.cantidad >= minimo) {
                    esperado += linea.importe;
                    sumas[linea.familia] += linea.importe;
                    ++cuantas;
                }
            }
            QString familia;
            const bool agrupada = vista.getColumn(Familia)->groupIndex() >= 0;
            for (int i = 0; const GridRow* fila = vista.getRow(i); ++i) {
                if (fila->tipo == GridRow::Grupo) {
                    // Remembered for the record rows that follow, which must belong to this family
                    // until the next group row.
                    familia = control.GetGrupo(fila->n).valor.toString();
                    if (qAbs(control.GetSuma(Importe, SummarySum, fila->n).toDouble() - sumas.value(familia)) > 0.005)
                        return QString("the sum of %1").arg(familia);
                } else if (fila->tipo == GridRow::Registro) {
                    const zdir dir = lista.at(unsigned(fila->modelRowIndex()));
                    // The second condition catches a record shown twice.
                    if (m_lineas[dir].cantidad < minimo || mostradas.contains(dir))
                        return QString("a row that should not be there");
                    if (agrupada && m_lineas[dir].familia != familia)
                        return QString("a line of %1 below %2").arg(m_lineas[dir].familia, familia);
                    total += m_lineas[dir].importe;
                    mostradas << dir;
                }
            }
            if (mostradas.size() != cuantas)
                return QString("%1 rows instead of %2").arg(mostradas.size()).arg(cuantas);
            const double suma = control.GetSuma(Importe, SummarySum).toDouble();
            // Two separate checks: the rows shown add up to the expected amount, and so does the
            // grid's own sum. The tolerance absorbs rounding of doubles.
            if (qAbs(total - esperado) > 0.005 || qAbs(suma - esperado) > 0.005)
                return QString("%1 in all instead of %2").arg(suma).arg(esperado);
            return QString();
        };
        QString falta = estado();
        // What others have changed is known a little later.
        for (int i = 0; !falta.isEmpty() && i < 400; ++i) {
            QTest::qWait(50);
            control.Pide(true);
            control.Asegura();
            falta = estado();
        }
        QVERIFY2(falta.isEmpty(), (texto + ": " + falta.toUtf8()).constData());
        // Only the first rule is checked, as later ones decide just between equal values. Steps
        // that drew no rule are skipped.
        if (ordenada && control.sortRules().count()) {
            const GridSortColumnRule regla = control.sortRules().rule(0);
            int antes = -1;
            for (int i = 0; const GridRow* fila = vista.getRow(i); ++i) {
                if (fila->tipo == GridRow::Registro && antes >= 0) {
                    const int orden = GridModelController::Compara(
                        vista.GetValor(antes, regla.column()), vista.GetValor(fila->modelRowIndex(), regla.column()));
                    QVERIFY2(regla.order() == Qt::AscendingOrder ? orden <= 0 : orden >= 0, donde);
                }
                // Also set on group rows; a negative index there makes the comparison start again,
                // so rows of different groups aren't compared.
                antes = fila->modelRowIndex();
            }
        }
        // The row that is marked is the record that commands take.
        const GridRow* marcada = vista.focusedRow();
        // No focused row, or one without a record, leaves nothing to compare.
        if (marcada && marcada->modelRowIndex() >= 0)
            QVERIFY2(ventas->GetDirActual() == lista.at(unsigned(marcada->modelRowIndex())), donde);
        ZCTabladir elegidas;
        ventas->GetMultiSeleccion(elegidas);
        // Lines taken out of the list must leave the selection too.
        for (unsigned int i = 0; i < elegidas.count(); ++i)
            QVERIFY2(lista.Contiene(elegidas.at(i)), donde);
        QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('/')));
        // About one step in ten lets the event loop run, so that pending events are mixed in
        // between steps.
        if (hasta(10) == 0)
            QTest::qWait(1);
    }
}

// The class is declared in this .cpp, so its moc output has to be included here for Q_OBJECT to
// link.
QTEST_MAIN(tst_rejilla_titan_azar)
#include "tst_rejilla_titan_azar.moc"
