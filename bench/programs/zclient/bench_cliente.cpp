// The client's window over 100,000 customers and 300,000 invoice lines, from the key or click to the picture that shows
// the result: beside the same requests sent barely over the protocol, and by itself.

#include "bench/Banco.h"
#include "bench/EmpresaGrande.h"
#include "bench/MayorMemoria.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"

#include <QAbstractSpinBox>
#include <QElapsedTimer>
#include <QHeaderView>
#include <QLineEdit>
#include <QProcess>
#include <QPushButton>
#include <QTableView>
#include <QTemporaryDir>
#include <QTimer>
#include <QToolBar>
#include <QToolButton>
#include <QUrl>
#include <QtTest>

namespace {

// How often each measure is repeated before the best is taken.
constexpr int veces = 7;
/// What a program does that is started for one measure.
const char* const arranque = "--arranque";
// As arranque, but the program also opens the customers, sorts them by name and prints how long
// that took. main compares its first argument with these two texts.
const char* const primeraOrden = "--primera-orden";

// None of the three is owned here. main sets them to objects of its own that live as long as the
// benchmarks run; in a program started for one measure only ventana is set, and by Programa().
EmpresaGrande* empresa;
ClienteRun* cliente;
ZCClientWindow* ventana;

// The cast is not checked: the solution must have this box open under the root, and it must be of
// that class.
ZCMainSucursalRunData* Datos()
{
    return static_cast<ZCMainSucursalRunData*>(cliente->GetRaiz()->GetSucursalHija(QStringLiteral("ribera.zcd")));
}

// Asks first and handles events only while the answer is no, so a condition that holds already
// costs nothing. After 60 seconds the whole program is ended, since a measure without its result
// would mean nothing.
void Espera(const std::function<bool()>& llega)
{
    for (QDeadlineTimer plazo(60000); !llega(); QCoreApplication::processEvents(QEventLoop::AllEvents, 1))
        if (plazo.hasExpired())
            qFatal("nothing came");
}

/// The best of many, in ms. `prepara` is not measured.
double Mejor(const std::function<void()>& prepara, const std::function<void()>& mide)
{
    // Larger than any time to be expected, so the first round replaces it. The smallest is taken
    // because other work on the machine can only make a round longer.
    double mejor = 1e9;
    for (int i = 0; i < veces; ++i) {
        prepara();
        // What is left of before is nobody's who clicks now.
        QTest::qWait(300);
        QElapsedTimer reloj;
        reloj.start();
        mide();
        mejor = qMin(mejor, double(reloj.nsecsElapsed()) / 1e6);
    }
    return mejor;
}

/// The client's time, the bare one, and by how much the first is longer than one and a half times the other.
void Compara(benchmark::State& estado, double suyo, double desnudo)
{
    // With 200 ms against 100 bare ones, beyond_ms is 50; with 140 against 100 it is 0, for less
    // than one and a half times is no excess.
    estado.counters["ms"] = suyo;
    estado.counters["bare_ms"] = desnudo;
    estado.counters["beyond_ms"] = qMax(0.0, suyo - 1.5 * desnudo);
}

// The first table in the view in front, or null if it has none, which EstaPintada() takes as not
// there yet.
QTableView* Tabla() { return ventana->GetCurrentView()->findChild<QTableView*>(); }

/// The rows in sight have their texts, and have been painted with them.
bool EstaPintada(QTableView* tabla)
{
    // A table without rows counts as not ready, so waiting for a list that stays empty runs into
    // the limit of Espera().
    if (!tabla || !tabla->model() || !tabla->model()->rowCount())
        return false;
    // rowAt() gives -1 when the rows end above the lower edge. Then they are looked at down to the
    // last of the model.
    const int ultima = tabla->rowAt(tabla->viewport()->height() - 1);
    // A cell that reads "..." still waits for its record, and one of them is enough to go on
    // waiting.
    for (int fila = tabla->rowAt(0); fila <= (ultima < 0 ? tabla->model()->rowCount() - 1 : ultima); ++fila)
        for (int columna = 0; columna < tabla->model()->columnCount(); ++columna)
            if (tabla->model()->index(fila, columna).data() == QVariant("..."))
                return false;
    // Paints now and not at some later event, so that the picture lies within the measured time.
    tabla->viewport()->repaint();
    return true;
}

// If no button has this text nothing is clicked, and it is the wait that follows which fails.
void PulsaBarra(const QString& texto)
{
    for (QToolButton* boton : ventana->findChild<QToolBar*>()->findChildren<QToolButton*>())
        if (boton->text() == texto)
            QTest::mouseClick(boton, Qt::LeftButton);
}

/// As after a start: nothing is open, and no record is in the caches.
void Vacia()
{
    // The changes are dropped first, while the forms are still there to be asked.
    for (ZCPVControlFormulario* formulario : ventana->findChildren<ZCPVControlFormulario*>())
        formulario->DescartaCambios();
    ventana->closeAllViews();
    // What was left to deleteLater() is deleted here, and not during the measure that follows.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    // After the views have gone, so that none of them can fill the caches again.
    Datos()->VaciaCaches();
    ventana->activateWindow(); // without a display nobody gives it the keyboard back
}

void AbreClientes()
{
    PulsaBarra(QStringLiteral("Clientes"));
    Espera([] { return EstaPintada(Tabla()); });
}

/// All customers by name, and the first batch of their records.
void PideClientes()
{
    const QString url = Datos()->GetServidor(), enganche = Datos()->GetEnganche();
    const ZCIdentificadorPrimario tabla("CLIENTES"), indice("NAME");
    // The record takes its layout from the table's definition; the length of the index is read
    // from it, and the records that arrive are put into it.
    ZCRegistro registro(Datos()->GetCaja()->GetObjeto(moTabla, tabla));
    // The limits are keys of the index's full length, one of zero bytes and one of 0xff bytes.
    // Nothing sorts before the first or after the second, so the whole index comes back.
    const int largo = registro.GetDiseno().BuscaIndice(indice)->longitud;
    ZCTabladir todos, pagina;
    RemotoRunKeyBuscaEntreLimites(url, enganche, tabla, indice, QByteArray(largo, '\0'), QByteArray(largo, '\xff'),
                                  todos);
    // Only the first 48 records are read, although the places of all customers have come.
    pagina.SetDirs(todos.GetDirs().mid(0, 48));
    int leidos = 0;
    RemotoRunFichaMultiLee(url, enganche, pagina, registro, [&] { ++leidos; });
    // A request that brought less would look faster than it is, so this ends the program instead.
    if (todos.count() < EmpresaGrande::clientes || leidos != 48)
        qFatal("records are missing");
}

void Lista(benchmark::State& estado)
{
    for (auto _ : estado) {
        const double suyo = Mejor(Vacia, AbreClientes);
        // The requests need nothing prepared, so the first function is empty.
        Compara(estado, suyo, Mejor([] {}, PideClientes));
    }
}

void UltimaFicha(benchmark::State& estado)
{
    for (auto _ : estado) {
        // Opening the list belongs to the preparation; measured is the jump to its end, until the
        // rows there have their texts. The caches were emptied before, so these come from the
        // server.
        estado.counters["ms"] = Mejor(
            [] {
                Vacia();
                AbreClientes();
            },
            [] {
                QTest::keyClick(Tabla(), Qt::Key_End, Qt::ControlModifier);
                Espera([] { return EstaPintada(Tabla()); });
            });
    }
}

void PulsaNombre()
{
    QHeaderView* cabecera = Tabla()->horizontalHeader();
    // Clicks 20 pixels inside the header of column 1 and not on its edge, where a header takes the
    // mouse for a change of width.
    QTest::mouseClick(cabecera->viewport(), Qt::LeftButton, {},
                      {cabecera->sectionViewportPosition(1) + 20, cabecera->height() / 2});
    Espera([] { return EstaPintada(Tabla()); });
}

void OrdenaPorNombre(benchmark::State& estado)
{
    for (auto _ : estado) {
        estado.counters["ms"] = Mejor(
            [&] {
                Vacia();
                AbreClientes();
            },
            PulsaNombre);
    }
}

// Null as long as the view in front has no form, so it can be asked again and again while one is
// being opened.
QWidget* Control(const char* nombre)
{
    auto* formulario = ventana->GetCurrentView()->findChild<ZCPVControlFormulario*>();
    return formulario ? formulario->GetControl(ZCIdentificadorPrimario(nombre)) : nullptr;
}

void AbreFicha()
{
    QTableView* tabla = Tabla();
    // Row 2, column 1. The row has to be in sight, as it is in a list just opened, for the click
    // to land on it.
    const QPoint lugar = tabla->visualRect(tabla->model()->index(2, 1)).center();
    QTest::mouseClick(tabla->viewport(), Qt::LeftButton, Qt::NoModifier, lugar);
    QTest::mouseDClick(tabla->viewport(), Qt::LeftButton, Qt::NoModifier, lugar);
    // The form counts as open when its name field is visible. The repaint that follows brings its
    // picture into the measure.
    Espera([] { return Control("NAME") && Control("NAME")->isVisible(); });
    ventana->GetCurrentView()->repaint();
}

void AbreUnaFicha(benchmark::State& estado)
{
    for (auto _ : estado) {
        estado.counters["ms"] = Mejor(
            [] {
                Vacia();
                AbreClientes();
            },
            AbreFicha);
    }
}

// A control may be the line itself or hold one among its children. control must not be null; the
// result is null if there is no line in it.
QLineEdit* Linea(QWidget* control)
{
    auto* linea = qobject_cast<QLineEdit*>(control);
    return linea ? linea : control->findChild<QLineEdit*>();
}

// The ampersand marks the key of a button, so "&Aceptar" is found as "Aceptar". It is removed from
// a copy of the text, not from the button.
void PulsaBoton(QWidget* en, const QString& texto)
{
    for (QPushButton* boton : en->findChildren<QPushButton*>())
        if (boton->text().remove('&') == texto) {
            // Leaves right after the click, which may close the form and take the other buttons of
            // the list with it.
            QTest::mouseClick(boton, Qt::LeftButton);
            return;
        }
}

void Guarda(benchmark::State& estado)
{
    // Gives each saving another number, the first being 941000001, so that there is a change to
    // store. The bare requests go on counting: after seven rounds of the client they begin with
    // 941000008.
    int n = 0;
    for (auto _ : estado) {
        const double suyo = Mejor(
            [&] {
                Vacia();
                AbreClientes();
                AbreFicha();
                QLineEdit* telefono = Linea(Control("TELEFONO"));
                telefono->setFocus();
                // With everything selected, the digits replace the old number instead of being
                // added to it.
                telefono->selectAll();
                QTest::keyClicks(telefono, QString::number(941000000 + ++n));
            },
            [] {
                ZCViewMapVision* ficha = ventana->GetCurrentView();
                PulsaBoton(ficha, QStringLiteral("Aceptar"));
                // The form may be destroyed by then, so its pointer is compared and not followed.
                Espera([ficha] { return ventana->GetCurrentView() != ficha; });
                ventana->GetCurrentView()->repaint();
            });
        // The same change: a transaction, the lock, the record, the end.
        const QString url = Datos()->GetServidor(), enganche = Datos()->GetEnganche();
        ZCRegistro registro(Datos()->GetCaja()->GetObjeto(moTabla, ZCIdentificadorPrimario("CLIENTES")));
        const int telefono = registro.GetDiseno().PosicionCampo(ZCIdentificadorPrimario("TELEFONO"));
        // The preparation just moves on to the next number; layout and field position were looked
        // up before.
        const double desnudo = Mejor([&] { ++n; },
                                     [&] {
                                         unsigned int trn = 0;
                                         registro.SetDir(100);
                                         // These calls return 0 when they succeed. The || keeps
                                         // their order and stops at the first failure, so the lock
                                         // is asked for only with a transaction that has begun.
                                         if (RemotoRunTrnIni(url, enganche, QStringLiteral("Ficha"), trn) ||
                                             RemotoRunFichaBloqueaLee(url, enganche, trn, registro))
                                             qFatal("no lock");
                                         // Set after the reading, which fills the record and would
                                         // overwrite it.
                                         registro.SetCampo(telefono, QString::number(941000000 + n));
                                         if (RemotoRunFichaModificacion(url, enganche, trn, registro) ||
                                             RemotoRunTrnFin(url, enganche, trn))
                                             qFatal("not stored");
                                     });
        Compara(estado, suyo, desnudo);
    }
}

/// The customers of one town: from the button of the form in which it is typed.
void FiltraPorPoblacion(benchmark::State& estado)
{
    const ZCIdentificadorRef buscar =
        Ref(GetEstibador()->GetCaja(QStringLiteral("ribera.zca")), moAction, "BUSCAR_CLIENTES");
    // Mejor() can't be used here: the clock must start in the middle, when the town has been typed
    // and the button is about to be pressed.
    double mejor = 1e9;
    for (auto _ : estado) {
        for (int i = 0; i < veces; ++i) {
            Vacia();
            QElapsedTimer reloj;
            // Set before the action is triggered, because a modal dialog may keep trigger() from
            // returning; its event loop still delivers the timer. reloj is captured by reference
            // and lives until the end of this round.
            QTimer::singleShot(500, [&reloj, i] {
                QWidget* dialogo = QApplication::activeModalWidget();
                auto* formulario = dialogo ? dialogo->findChild<ZCPVControlFormulario*>() : nullptr;
                if (!formulario)
                    qFatal("nobody asks for the town");
                QLineEdit* poblacion = Linea(formulario->GetControl(ZCIdentificadorPrimario("POBLACION")));
                poblacion->setFocus();
                // Another town in each round, so none finds the answer to the one before.
                QTest::keyClicks(poblacion, EmpresaGrande::Poblacion(i));
                reloj.start();
                PulsaBoton(dialogo, QStringLiteral("Aceptar"));
            });
            ventana->GetAction(buscar)->trigger();
            Espera([] { return EstaPintada(Tabla()); });
            mejor = qMin(mejor, double(reloj.nsecsElapsed()) / 1e6);
            // The customers are spread evenly over the towns, so the exact number of rows is
            // known. Any other number means that the filter did something else.
            if (Tabla()->model()->rowCount() != EmpresaGrande::clientes / EmpresaGrande::poblaciones)
                estado.SkipWithError("these are not the customers of the town");
        }
    }
    estado.counters["ms"] = mejor;
}

/// A letter in the customer of a new invoice.
void BuscaCliente(benchmark::State& estado)
{
    for (auto _ : estado) {
        const double suyo = Mejor(
            [] {
                Vacia();
                PulsaBarra(QStringLiteral("Facturas"));
                Espera([] { return EstaPintada(Tabla()); });
                // Insert opens a new invoice. Its customer field gets the focus off the clock, and
                // just the letter and the list it brings are measured.
                QTest::keyClick(Tabla(), Qt::Key_Insert);
                Espera([] { return Control("CLIENTE_NAME") && Control("CLIENTE_NAME")->isVisible(); });
                Linea(Control("CLIENTE_NAME"))->setFocus();
            },
            [&] {
                QWidget* control = Control("CLIENTE_NAME");
                QTest::keyClick(Linea(Control("CLIENTE_NAME")), Qt::Key_M);
                Espera([&] {
                    // The suggestions are a table inside the control. Hidden ones are passed over,
                    // and the first visible one decides.
                    for (QTableView* tabla : control->findChildren<QTableView*>())
                        if (tabla->isVisible())
                            return EstaPintada(tabla);
                    return false;
                });
            });
        // Compared with the same requests as Lista: all customers by name and the first 48
        // records.
        Compara(estado, suyo, Mejor([] {}, PideClientes));
    }
}

/// Starts the whole program, waits for its first word, and ends it. In `casa`, if there is one.
double EnPrograma(const char* que, const QString& casa = {})
{
    // The address carries user and password into the environment of the child. DecodedMode takes
    // the password literally, so a percent sign in it is not read as an escape, and FullyEncoded
    // then escapes what needs it.
    QUrl url(empresa->GetAcceso().url);
    url.setUserName(empresa->GetAcceso().usuario);
    url.setPassword(empresa->GetAcceso().password, QUrl::DecodedMode);
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    entorno.insert(QStringLiteral("ZCLIENT_DIRECCION"), url.toString(QUrl::FullyEncoded));
    // Another home directory hides from the program what earlier runs have left in the usual one.
    if (!casa.isEmpty())
        entorno.insert(QStringLiteral("HOME"), casa);
    QProcess programa;
    programa.setProcessEnvironment(entorno);
    // Errors go straight to our own error output, so what can be read from the child is its number
    // alone.
    programa.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    // This same executable, started with one of the two arguments that main looks for before
    // anything else.
    programa.start(QCoreApplication::applicationFilePath(), {que});
    if (!programa.waitForReadyRead(60000))
        qFatal("the program does not start");
    // The child stays in its event loop after printing, so it has to be ended from here.
    programa.kill();
    programa.waitForFinished();
    return programa.readAll().toDouble();
}

/// The solution is in its cache.
void Arranca(benchmark::State& estado)
{
    // The number printed is ignored. The clock of Mejor() covers the whole call, ending the
    // program included.
    for (auto _ : estado)
        estado.counters["ms"] = Mejor([] {}, [] { EnPrograma(arranque); });
}

void ArrancaPorPrimeraVez(benchmark::State& estado)
{
    // A new folder for each round; the assignment removes the one before, and both happen in the
    // part that is not measured.
    std::unique_ptr<QTemporaryDir> casa;
    for (auto _ : estado)
        estado.counters["ms"] =
            Mejor([&] { casa = std::make_unique<QTemporaryDir>(); }, [&] { EnPrograma(arranque, casa->path()); });
}

/// In a client that has just been started: later ones find memory that the first one has left.
void PrimeraOrden(benchmark::State& estado)
{
    // The child takes the time itself and prints it, so that starting the program isn't part of
    // it. That is why Mejor() is not used.
    double mejor = 1e9;
    for (auto _ : estado)
        for (int i = 0; i < veces; ++i)
            mejor = qMin(mejor, EnPrograma(primeraOrden));
    estado.counters["ms"] = mejor;
}

/// What stays in memory with the list open and its sums made, and how much of that is the list.
void MemoriaDeLaLista(benchmark::State& estado)
{
    for (auto _ : estado) {
        Vacia();
        QTest::qWait(500);
        const double antes = MayorMemoria::Ahora();
        AbreClientes();
        // Gives the sums of the list ten seconds to be finished before the memory is read.
        QTest::qWait(10000);
        estado.counters["mb"] = MayorMemoria::Ahora();
        estado.counters["list_mb"] = MayorMemoria::Ahora() - antes;
    }
}

// A single iteration, as the functions repeat on their own. The figures to read are the counters;
// the time that the library reports includes preparations and waits.
#define MIDE(f) BENCHMARK(f)->Iterations(1)->UseRealTime()->Unit(benchmark::kMillisecond)
MIDE(Arranca);
MIDE(ArrancaPorPrimeraVez);
MIDE(PrimeraOrden);
MIDE(Lista);
MIDE(UltimaFicha);
MIDE(OrdenaPorNombre);
MIDE(FiltraPorPoblacion);
MIDE(AbreUnaFicha);
MIDE(Guarda);
MIDE(BuscaCliente);
MIDE(MemoriaDeLaLista);

/// What the program does, as far as the first picture of its window, or that of the first sorted list.
int Programa(int argc, char** argv, bool ordena)
{
    const QApplication qt(argc, argv);
    ZCClientApplication aplicacion;
    ZCClientApplication::Entrada entrada;
    // Ending here prints nothing, and EnPrograma() takes that as a program that does not start.
    if (!aplicacion.Entra(entrada))
        return 1;
    const auto suyo =
        ClienteRun::Continua(entrada.servidor, entrada.usuario, entrada.enganche, entrada.aplicacion, nullptr);
    ZCClientWindow suya(suyo.get());
    suya.show();
    // The events of the showing are handled before the repaint, so the window has been laid out
    // when its picture is made.
    QCoreApplication::processEvents();
    suya.repaint();
    double ms = 0;
    if (ordena) {
        ventana = &suya;
        AbreClientes();
        // What opening the list has left to do is let out before the clock starts.
        QTest::qWait(1000);
        QElapsedTimer reloj;
        reloj.start();
        PulsaNombre();
        ms = double(reloj.nsecsElapsed()) / 1e6;
    }
    std::printf("%f\n", ms);
    // Output to a pipe is held back in a buffer, and without this the parent would wait in vain
    // for its first word.
    std::fflush(stdout);
    return qt.exec();
}

} // namespace

int main(int argc, char** argv)
{
    // The texts are compared by content, but que is one of these two pointers, so comparing the
    // pointers afterwards is enough to know which.
    for (const char* que : {arranque, primeraOrden})
        if (argc > 1 && !qstrcmp(argv[1], que))
            return Programa(argc, argv, que == primeraOrden);
    try {
        // Server, client and window are made in this order inside the function and go in the
        // reverse one, so the window never outlives the client it shows, nor the client its
        // server.
        return EjecutaBancos(argc, argv, [] {
            EmpresaGrande grande;
            empresa = &grande;
            ZCClientApplication aplicacion;
            QString motivo;
            const Acceso& acceso = grande.GetAcceso();
            const auto entra = ClienteRun::Entra(acceso.url, acceso.usuario, acceso.password, {}, &motivo);
            cliente = entra.get();
            // The exception leaves through EjecutaBancos and is caught below, where the reason is
            // printed.
            if (!cliente)
                throw Aviso{motivo};
            ZCClientWindow suya(cliente);
            ventana = &suya;
            suya.show();
            benchmark::RunSpecifiedBenchmarks();
            // Closes the views and drops what was typed in them while window, client and server
            // are still there.
            Vacia();
        });
    } catch (const Aviso& aviso) {
        QTextStream(stderr) << aviso.texto << '\n';
        return 1;
    }
}
