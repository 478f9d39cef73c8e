/*
 * Types half of a text with real keys, lets something take the keyboard, types the rest, and
 * compares the screen and the database with what was typed. PonPiezas adds the forms, grids, page
 * and clock needed for it to the example solution, and Interrumpe mostly sets them off by creating
 * a file that their steps look for. A row runs through Abre, Teclea, Interrumpe, Teclea, Lee,
 * GetEscrito and GetGuardado. The client outlives a row that passes, so a row must leave it in its
 * main window. The same executable also plays the client and the other program, as main decides.
 */
#include "basegui/grid/Grid.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Dock.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/FormularioQML.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"
#include "core/model/ZCBankDir.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "examples/ribera/Vistas.h"
#include "tests/core/values/Semillas.h"
#include "tests/programs/zclient/ClienteObservado.h"

#include <QFile>
#include <QTemporaryDir>
#include <QtTest>

#include <list>

/// Somebody writes, with real keys, and something takes the keyboard: whatever that is, and wherever he writes, all of
/// it is in its place afterwards. He goes on typing meanwhile; what he is told or asked he reads, and answers by Return
/// a second after his last key. Only what came while that was open he writes again. An ordinary run takes each row of
/// both tables once, `SEMILLAS` all pairs.
class tst_interrumpido : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void loEscritoEsta_data();
    void loEscritoEsta();
    void unoTrasOtro_data();
    void unoTrasOtro();
    void hojea();
    void cleanup();
    void cleanupTestCase();

private:
    // The values index `teclados` and stand as plain numbers in the last column of `lugares`, so a
    // new one goes before numeroTeclado and the tables follow the same order.
    enum ETeclado { Servidor, Manejador, Reloj, RelojPide, OtroPrograma, Proceso, numeroTeclado };
    // In the order of the rows of `lugares`, which is indexed by these values.
    enum ELugar { Texto, Numero, Fecha, Lista, Nombre, EnRejilla, EnAvanzada, Filtro, Dialogo, Pagina, numeroLugares };

    static void PonPiezas(const Solucion&);
    bool HayCliente();
    bool Abre(ELugar);
    bool Teclea(const QString& texto) const;
    void Interrumpe(ETeclado, ELugar);
    /// Until he can go on. What has opened he reads, and answers by Return.
    bool Lee(ETeclado);
    /// How much of what he writes stands there; -1 when it is something else.
    int GetEscrito(ELugar);
    QString GetGuardado(ELugar) const;

    QTemporaryDir m_carpeta;
    Escritorio m_escritorio;
    // Declared before the session and the client, which work with its access data, and so
    // destroyed after them.
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<Sesion> m_sesion;
    std::unique_ptr<ClienteObservado> m_cliente;
    QProcess m_otro;
    // Started when the server is stopped. Lee subtracts what the typing took since then from the
    // length of the silence.
    QElapsedTimer m_desdeParada;
};

namespace {

const char* const teclados[] = {"the server is silent", "a handler's message",      "a clock's message",
                                "what a clock asks",    "another program's window", "a process with its progress"};

// What both grids must hold at the end, as six codes of six letters with a blank between them. A
// code and its separator make 7, which is also the number of keys for one row, six letters and a
// Return. GetEscrito relies on that.
const char* const codigos = "GRA001 GRA002 GRA003 MOL003 TES005 ACC003";

/// What he writes, in two halves, and what takes the keyboard in an ordinary run.
struct
{
    // `boton` is the button in the side form that opens the place, `campo` the field to click,
    // null where Abre finds its way otherwise. `guardado` is in the format of GetGuardado: name,
    // hours, day, means of payment and customer for an order, the codes for a grid. The filter
    // stores nothing, so its text there is not compared.
    const char *nombre, *boton, *campo, *antes, *despues, *guardado;
    // Index into `teclados` for an ordinary run. The ten rows together use each of the six at
    // least once.
    int teclado;
} const lugares[] = {
    {"text", "ENCARGO", "NAME", "Molinillo", " de mano", "Molinillo de mano|0.00||E|", 5},
    {"number", "ENCARGO", "HORAS", "12", "34,5", "|1234.50||E|", 3},
    {"date", "ENCARGO", "DIA", "3/2/", "2027", "|0.00|2027-02-03|E|", 1},
    {"combo box", "ENCARGO", "MEDIO", "\v", "\v", "|0.00||T|", 0},
    {"half a name", "ENCARGO", "CLIENTE_NAME", "molini", "llo manual", "|0.00||E|Molinillo manual", 4},
    {"grid", "RECUENTO", nullptr, "gra001\ngra002\ngra", "003\nmol003\ntes005\nacc003\n", codigos, 0},
    {"advanced grid", "AVANZADA", nullptr, "gra001\ngra002\ngra", "003\nmol003\ntes005\nacc003\n", codigos, 1},
    {"filter", "AVANZADA", nullptr, "Molini", "llo", "Molinillo", 2},
    {"form in a dialog", "DIALOGO", "NAME", "Molinillo", " de mano", "Molinillo de mano|0.00||E|", 3},
    {"page in QML", "PAGINA", nullptr, "Molinillo", " de mano", "Molinillo de mano|0.00||E|", 2},
};

// Return stores the text and closes the page. The chain of && stops at the first step that fails,
// so the page stays open with its text unless the commit has succeeded.
const char* const pagina = R"(import QtQuick 2.15
Rectangle {
    width: 400; height: 60; color: "white"
    TextInput {
        id: texto
        anchors.fill: parent; focus: true
        Keys.onReturnPressed: {
            theRegisterIn.setField("NAME", text);
            if (theRoot.dataView().beginTrans("Pagina") && theRegisterIn.modifyRegister()
                && theRoot.dataView().commitTrans())
                theRoot.dataView().closeForm();
        }
    }
})";

auto Es(const QString& esperado)
{
    return [esperado](const QString& dicho) { return dicho == esperado; };
}
bool Esta(const QString& dicho) { return !dicho.isEmpty(); }

} // namespace

/// The test asks for it by a file, and it is done once.
static Paso Si(const char* fichero, std::vector<Paso> hace)
{
    // A list never moves its elements, so the pointers handed to the steps stay valid while later
    // texts are added. With a vector they could dangle as soon as it grows.
    static std::list<QByteArray> textos; // steps have none of their own
    const auto texto = [](const QByteArray& uno) { return textos.insert(textos.end(), uno)->constData(); };
    const char* const senda = texto("joinPath(systemPath(\"inicio\"),\"" + QByteArray(fichero) + "\")");
    // The file goes before anything else is done. The clock ticks on and more keys are released
    // while a message is open, and these must not find the request a second time.
    hace.insert(hace.begin(), {ciEliminarFichero, {senda}, {}});
    return {ciIf, {texto("existsFile(" + QByteArray(senda) + ')')}, hace};
}

// Handed to ClienteRibera, which is why it is static. It works on the solution alone and cannot
// reach the members of the test.
void tst_interrumpido::PonPiezas(const Solucion& solucion)
{
    Tabla encargos(solucion.datos, "ENCARGOS", "Encargos", "Encargo");
    encargos.Codigo("Número", gclSiguiente, 4);
    encargos.Texto("NAME", "Qué", 32);
    encargos.Numero("HORAS", "Horas", 6, 2);
    encargos.Simple("DIA", "Día", tcFecha);
    // The initial "E" explains the E in the expected records of those rows that never touch this
    // field.
    encargos.Estatico("MEDIO", "Medio", "MEDIOS_COBRO").Inicial("\"E\"");
    encargos.Enlace("CLIENTE", "Cliente", "CLIENTES");
    encargos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla recuentos(solucion.datos, "RECUENTOS", "Recuentos", "Recuento");
    recuentos.Codigo("Número", gclSiguiente, 4);
    recuentos.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    // With a quantity of 1 given beforehand, a row needs nothing but its article. A key that
    // strays into this column changes the 1, and GetGuardado marks such a row.
    recuentos.Numero("CANTIDAD", "Cantidad", 4).Inicial("1");
    recuentos.Indice("ID", "Número", tiClaveUnica, {"ID"});

    // Two requests for one handler: "avisa" opens a message, "tarda" keeps the handler busy.
    // Without either file the handler does nothing, so it can stay connected while he types
    // undisturbed.
    const std::vector<Paso> mira{Si("avisa", {{ciMensaje, {"\"Quedan pocas\"", "0"}, {}}}),
                                 Si("tarda", {{ciEsperar, {"2500"}, {}}})};
    // Gives a view the slot MIRA and connects a signal of that view to it. The grids and the QML
    // page use this; the fields of the forms get the same steps through `Al`.
    const auto maneja = [&](ZCMapObjeto* vista, EMISignalEventoConnect cuando) {
        PonPasos(Nuevo(vista, moEventoSlot, "MIRA", "Mira"), mira);
        ZCMapObjeto* conexion = vista->NewObjeto(moEventoConnect);
        SetSignalEventoConnect(conexion, cuando);
        SetIDSlotEventoConnect(conexion, Id("MIRA"));
    };

    ZCMapCaja* caja = solucion.aplicacion;
    // The same form twice, which differs in that DIALOGO is always shown as a dialog. The action
    // has the identifier of the form, and the buttons at the side find it by that.
    for (const char* id : {"ENCARGO", "DIALOGO"}) {
        Formulario encargo(caja, id, id, "ENCARGOS", "FACTURA", 460, Formulario::Alto(5));
        encargo.Columna(16, 16, 120, 308);
        for (const char* campo : {"#NAME", "#HORAS", "#DIA", "#MEDIO", "#CLIENTE.NAME"}) {
            const ZCMapObjeto* control = encargo.Campo(campo);
            // The handler hangs on the release of a key, so a request made between the two halves
            // is met by the first key of the second half.
            encargo.Al(control->GetIdentificador().GetID().constData(), sgTeclaSoltada, "MIRA", "Mira", mira);
        }
        encargo.Botones();
        SetSiempreCuadroDeDialogoFormulario(encargo.Objeto(), id == QByteArray("DIALOGO"));
        SetComandoAction(Accion(caja, id, id, "FACTURA", {}), accFichaAlta);
        SetFormularioAction(caja->GetObjeto(moAction, Id(id)), encargo.Objeto()->GetFullID());
    }

    ZCMapObjeto* rejilla = Rejilla(caja, "RECUENTOS", "Recuento", "RECUENTOS", nullptr,
                                   {{"#ARTICULO", "Artículo", 200}, {"#CANTIDAD", "Cantidad", 80}});
    HazEditable(rejilla, {"#ARTICULO", "#CANTIDAD"});
    SetIDObjetoPVCListaColumna(GetSubObjeto(rejilla, moColumna, 0), {});
    // In a grid the handler hears of an accepted edit and not of a key. A request made after "gra"
    // is therefore met when "003" and its Return complete the cell, with the next codes already on
    // their way.
    maneja(rejilla, sgEdicionAceptada);
    ZCMapObjeto* avanzada = Nuevo(caja, moTitanGrid, "RECUENTOS", "Recuento", recuentos.Objeto());
    for (const char* contenido : {"#ARTICULO", "#CANTIDAD"}) {
        // `contenido + 1` skips the '#', so the column for "#ARTICULO" is called "ARTICULO". Abre
        // waits for that name.
        ZCMapObjeto* columna = Nuevo(avanzada, moTitanCol, contenido + 1, contenido + 1);
        SetContenidoCuerpoTitanCol(columna, Formula(contenido));
        SetAnchoTitanCol(columna, 200);
        SetEditorTitanCol(columna, edtAuto);
        // KeyPress lets the first letter of a code open the editor. The scanner sends no other key
        // before it.
        SetEditorFocusPolicyTitanCol(columna, Qtitan::DefaultActivation | Qtitan::KeyPress);
    }
    maneja(avanzada, sgEdicionAceptada);
    // Beside them a note, and a button that Return would press.
    const ZCIdentificadorTotal todos = Total(Todos(caja, "TODOS_LOS_RECUENTOS", "Recuentos", "RECUENTOS", "ID"));
    for (const ZCMapObjeto* celdas : {rejilla, avanzada}) {
        const char* const id = celdas == rejilla ? "RECUENTO" : "AVANZADA";
        Formulario recuento(caja, id, "Recuento", nullptr, "FACTURA", 600, 400);
        recuento.Vista("LISTA", {8, 8, 580, 300}, {todos, Total(celdas)});
        PonVariable(recuento.Objeto(), "NOTA", tvAlfabetico);
        // A trap for letters that leave the grid. Nobody writes here on purpose, and loEscritoEsta
        // demands that it is still empty.
        ZCMapObjeto* nota = Nuevo(recuento.Objeto(), moControl, "NOTA", "Nota");
        SetTipoControl(nota, ctEdicionAlfabetica);
        SetRectControl(nota, {8, 320, 300, Formulario::alto});
        SetContenidoControl(nota, Formula("NOTA"));
        // As the default button it would answer a Return that has missed the grid with the message
        // "Emitido", and the row would not get back to the main window.
        SetDefaultControl(
            recuento.Manejador("EMITE", "Emite", {320, 320, 100, 28}, {{ciMensaje, {"\"Emitido\"", "0"}, {}}}, "1"),
            true);
        Accion(caja, id, id, "FACTURA", {Total(recuento.Objeto())});
    }

    ZCBankDir* paginas = caja->GetBank().NewItemDir(QStringLiteral("pruebas"));
    paginas->SetParaDiscoCliente(true);
    paginas->NewItemFile(QStringLiteral("encargo.qml"))->SetContenido(pagina);
    ZCMapObjeto* qml = Nuevo(caja, moFormularioQML, "ENCARGO", "Página", encargos.Objeto());
    SetPathFileScriptFormularioQML(qml, QStringLiteral("ribera.zca/pruebas/encargo.qml"));
    SetResizeModeFormularioQML(qml, rqExpandir);
    maneja(qml, sgTeclaSoltada);
    // Puts the orders into its output as a record, which the action PAGINA hands on to the QML
    // form as its input. Abre sees to it that there is exactly one.
    ZCMapObjeto* primero = Nuevo(caja, moProceso, "PRIMER_ENCARGO", "Primer encargo");
    SetTablaDestinoProceso(primero, encargos.Objeto()->GetFullID());
    SetTipoDestinoProceso(primero, odFicha);
    PonPasos(primero,
             {{ciCargarLista, {"ENCARGOS", "ID"}, {{ciRecorrerListaSoloLectura, {}, {{ciAddFichaSalida, {}, {}}}}}}});

    // From customer to customer.
    ZCMapObjeto* clientes = solucion.datos->GetObjeto(moTabla, Id("CLIENTES"));
    ZCMapObjeto* siguiente = CrearCampoPuntero(clientes, clientes, -1);
    siguiente->SetIdentificadorOnly(Id("SIGUIENTE"), true);
    SetTipoCampoPuntero(siguiente, cpHermanoContiguo);
    SetIDIndiceHermanoCampo(siguiente, Id("ID"));
    SetDireccionHermanoCampo(siguiente, dirSiguiente);
    ZCMapObjeto* boton = Nuevo(caja->GetObjeto(moFormulario, Id("CLIENTE")), moControl, "SIGUIENTE", "Siguiente");
    SetTipoControl(boton, ctBoton);
    SetRectControl(boton, {130, 490, 90, 28});
    SetComandoControl(boton, cmdMoverseAHermano);
    SetIDCampoComandoControl(boton, Id("SIGUIENTE"));
    SetTeclaAceleradoraControl(boton, taF8);

    // At the side, with a clock.
    Formulario manos(caja, "MANOS", "Manos", nullptr, "LOGO", 200, 300);
    Accion(caja, "PAGINA", "Pagina", "FACTURA", {Total(primero), Total(qml)});
    int y = 8;
    for (const char* accion : {"ENCARGO", "DIALOGO", "RECUENTO", "AVANZADA", "PAGINA"}) {
        manos.Boton(accion, accion, {8, y, 180, 28}, cmdAccion, Total(caja, moAction, accion));
        y += 36;
    }
    PonVariable(manos.Objeto(), "DATO", tvAlfabetico);
    PonVariable(manos.Objeto(), "OK", tvBooleano);
    // The clock looks for its three requests at every tick, so one is met without a key being
    // pressed.
    SetTimerFormulario(manos.Objeto(), 100);
    // "pide" sets DATO to "nada" before it asks and writes the answer to the file "dicho". If keys
    // meant for the form had gone into the question, the file would say something else, and Lee
    // would see it.
    manos.Al("", sgTimer, "RELOJ", "Reloj",
             {Si("reloj", {{ciMensaje, {"\"Son las doce\"", "0"}, {}}}), Si("ocupa", {{ciEsperar, {"2500"}, {}}}),
              Si("pide", {{ciSetVariableLocal, {"DATO", "\"nada\""}, {}},
                          {ciPedirDato, {"\"¿Quién está?\"", "DATO", "1", "\"Reloj\"", "OK"}, {}},
                          {ciFicheroAbrir,
                           {"dicho", "joinPath(systemPath(\"inicio\"),\"dicho\")", "2", "OK", "UTF-8"},
                           {{ciFicheroGrabarLinea, {"dicho", "DATO"}, {}}}}})});
    SetIdObjetoDock(caja->GetObjeto(moMarco, Id("AUTOEXEC"))->GetObjeto(moDock, Id("TAREAS")), Total(manos.Objeto()));
}

void tst_interrumpido::initTestCase()
{
    // A skip in initTestCase skips the whole test, so the functions below can count on a desktop.
    if (!m_escritorio.Empieza())
        QSKIP("There is no Xvfb or no xdotool here.");
    m_ribera = std::make_unique<ClienteRibera>(QStringList(), &tst_interrumpido::PonPiezas);
    m_sesion = std::make_unique<Sesion>(m_ribera->GetAcceso());
    // The longer name comes first and begins with the shorter one. Whoever types "molinillo
    // manual" must get the second customer, and a completion that takes the first match would
    // store the wrong one.
    for (const char* nombre : {"Molinillo manual de viaje", "Molinillo manual"}) {
        Ficha cliente = m_sesion->Nueva("CLIENTES");
        m_sesion->Agrega(cliente.Pon("NAME", nombre));
    }
    m_sesion->Confirma();
}

void tst_interrumpido::cleanupTestCase()
{
    // The client and the session go before the server they are connected to.
    m_cliente.reset();
    m_sesion.reset();
    m_ribera.reset();
}

// Starts the client when first needed and keeps it for the rows that follow, as a start for each
// row would be slow. The pointer is set before the start is known to have succeeded; a row that
// fails there has it dropped by cleanup.
bool tst_interrumpido::HayCliente()
{
    if (m_cliente)
        return true;
    m_cliente = std::make_unique<ClienteObservado>(m_escritorio, m_carpeta.path());
    return m_cliente->Empieza(m_ribera->GetAcceso(), quint16(QUrl(m_ribera->GetAcceso().url).port()));
}

// Brings the client to the point where the next key lands in the place to be tested. The tables
// are emptied first, because GetGuardado reads them whole and a record left by an earlier row
// would spoil the comparison.
bool tst_interrumpido::Abre(ELugar lugar)
{
    for (const char* tabla : {"ENCARGOS", "RECUENTOS"})
        for (Ficha& una : m_sesion->Lee(tabla, "ID")) {
            m_sesion->Bloquea(una);
            m_sesion->Elimina(una);
        }
    // The page modifies the record it is given and creates none, so there has to be one.
    if (lugar == Pagina) {
        Ficha encargo = m_sesion->Nueva("ENCARGOS");
        m_sesion->Agrega(encargo.Pon("MEDIO", "E"));
    }
    // Committed before the click, since the process behind PAGINA reads the table as soon as it
    // starts.
    m_sesion->Confirma();
    if (!HayCliente() || !m_cliente->Clic(QString("boton ") + lugares[lugar].boton))
        return false;
    switch (lugar) {
    case EnRejilla:
    case EnAvanzada:
        // Insert opens a new row. Waiting for the column makes sure that the first letter of a
        // code does not come before the cell is there.
        return m_cliente->Clic("campo LISTA") && m_escritorio.Teclea({"Insert"}, 50) &&
               m_cliente->EsperaA("columna", Es("ARTICULO"));
    case Filtro:
        return m_cliente->Clic("cabecera", 1, 3) && m_cliente->Clic("menu Filtrar...") &&
               m_cliente->EsperaA("ventana", Es("QDialog"));
    case Pagina: return m_cliente->EsperaA("titulo", Es("Página")) && m_cliente->Clic("vista");
    case Dialogo:
        // Once the dialog is up its field is clicked like that of an ordinary form, below.
        if (!m_cliente->EsperaA("ventana", Es("ZCFormularioDlg")))
            return false;
        break;
    default: break;
    }
    // A click would drop the list down.
    return lugar == Lista
               ? m_cliente->Clic("campo DIA") && m_escritorio.Teclea({"Tab"}, 50)
               : m_cliente->Clic(QString("campo ") + lugares[lugar].campo) && m_escritorio.Teclea({"ctrl+a"}, 50);
}

/// A scanner types a code in no time, and the next one comes a moment later.
bool tst_interrumpido::Teclea(const QString& texto) const
{
    // Without a line end it is a person who types, with a gap of 70 between keys instead of 3. An
    // empty text is a success without a key, which happens when nothing has to be written again.
    if (!texto.contains('\n'))
        return texto.isEmpty() || m_escritorio.Teclea(Escritorio::Teclas(texto), 70);
    for (int desde = 0, fin = 0; desde < texto.size(); desde = fin) {
        // The end of the piece, its '\n' included. For "gra001\ngra002\ngra" it is 7, then 14;
        // then indexOf gives -1, the sum is 0, and the end of the text, 17, is taken.
        fin = texto.indexOf('\n', desde) + 1;
        fin = fin ? fin : texto.size();
        if (!m_escritorio.Teclea(Escritorio::Teclas(texto.mid(desde, fin - desde)), 3))
            return false;
        // No pause after a last piece without '\n', since that code is still being read: "gra" is
        // followed at once by the interruption, and then by "003".
        QThread::msleep(texto.endsWith('\n') || fin < texto.size() ? 300 : 0);
    }
    return true;
}

void tst_interrumpido::Interrumpe(ETeclado teclado, ELugar lugar)
{
    // Opening for writing creates the file, and the temporary object closes it straight away.
    // Being there is the whole message.
    const auto pide = [this](const char* que) { QFile(m_carpeta.filePath(que)).open(QIODevice::WriteOnly); };
    switch (teclado) {
    case Servidor:
        m_ribera->Detiene();
        m_desdeParada.start();
        break;
    case Manejador: return pide("avisa");
    case Reloj: return pide("reloj");
    // An answer left by an earlier row must not be taken for the one of this row.
    case RelojPide: QFile::remove(m_carpeta.filePath("dicho")); return pide("pide");
    // A dialog of the program has no handler of ours behind it, so there the clock has to start
    // the wait.
    case Proceso: return pide(lugar == Filtro ? "ocupa" : "tarda");
    case OtroPrograma:
        m_otro.setProcessEnvironment(m_escritorio.GetEntorno());
        // This very executable, which main turns into another program when it finds "otro".
        m_otro.start(QCoreApplication::applicationFilePath(), {"otro"});
        // An empty answer means that no window of the client is active. Only then does the 800 ms
        // absence begin, and he types on after the client has its keyboard back.
        m_cliente->EsperaA("ventana", Es(QString()));
        QThread::msleep(800);
        m_otro.kill();
        m_otro.waitForFinished();
        m_cliente->EsperaA("ventana", Esta);
        break;
    default: break;
    }
}

bool tst_interrumpido::Lee(ETeclado teclado)
{
    const QString clase = teclado == RelojPide ? "QInputDialog" : "ZCMessageBox";
    switch (teclado) {
    case Servidor:
        // The server is silent for at least 2.5 seconds, counted from the stop and not from here.
        // If the second half took 900 ms to type, 1600 remain; after a longer one there is no
        // wait.
        QThread::msleep(ulong(qMax<qint64>(0, 2500 - m_desdeParada.elapsed())));
        m_ribera->Sigue();
        return true;
    case Proceso:
        QThread::msleep(1500);
        // The window that shows the progress has to go by itself. He presses nothing.
        return m_cliente->EsperaA("ventana", [](const QString& dicha) { return dicha != "ZCEsperaServidor"; });
    case OtroPrograma: return true;
    default: break;
    }
    QThread::sleep(1);
    // The window must still be there after the second. This also proves that none of the keys
    // typed meanwhile, such as the Return of a scanner, has answered it for him.
    if (m_cliente->Pregunta("ventana") != clase || !m_escritorio.Teclea({"Return"}, 50) ||
        !m_cliente->EsperaA(
            "ventana", [&](const QString& dicha) { return dicha != clase; }, 3000))
        return false;
    QFile dicho(m_carpeta.filePath("dicho"));
    // Only the question leaves a file, so the other cases succeed without looking into it.
    return teclado != RelojPide || (dicho.open(QIODevice::ReadOnly) && dicho.readAll().trimmed() == "nada");
}

int tst_interrumpido::GetEscrito(ELugar lugar)
{
    if (lugar == EnRejilla || lugar == EnAvanzada) {
        const QString filas = m_cliente->Pregunta("filas");
        // Counts whole rows only. "GRA001 GRA002" has 13 letters, (13 + 1) / 7 * 7 gives 14, the
        // keys of two rows; a half code behind them is rounded away, and an empty grid gives 0.
        constexpr int letrasDeUna = 7;
        return QString(codigos).startsWith(filas) ? (filas.size() + 1) / letrasDeUna * letrasDeUna : -1;
    }
    const QString dicho = m_cliente->Pregunta("escrito");
    if (lugar == Lista)
        return QStringList{"Efectivo", "Tarjeta", "Transferencia"}.indexOf(dicho);
    const QString todo = QString(lugares[lugar].antes) + lugares[lugar].despues;
    // Case is ignored because a name typed in small letters may be shown as the customer has it.
    // An empty field is the beginning of any text and counts as 0, not as -1.
    return todo.startsWith(dicho, Qt::CaseInsensitive) ? dicho.size() : -1;
}

// Reads through the session of the test, past the client, so it sees what has really been
// committed. Two records give two texts, and thus a record stored twice fails the comparison as
// well.
QString tst_interrumpido::GetGuardado(ELugar lugar) const
{
    QStringList fichas;
    if (lugar == EnRejilla || lugar == EnAvanzada) {
        for (const Ficha& una : m_sesion->Lee("RECUENTOS", "ID"))
            fichas << una.Texto("ARTICULO") + (una.Texto("CANTIDAD") == "1" ? "" : "*");
        return fichas.join(' ');
    }
    for (const Ficha& una : m_sesion->Lee("ENCARGOS", "ID")) {
        const QString cliente = una.Texto("CLIENTE");
        QStringList campos;
        for (const char* campo : {"NAME", "HORAS", "DIA", "MEDIO"})
            campos << una.Texto(campo);
        // An order without a customer has no number here that is above zero, and no record is
        // looked up for it.
        campos << (cliente.toInt() ? m_sesion->LeeUna("CLIENTES", "ID", cliente).Texto("NAME") : QString());
        fichas << campos.join('|');
    }
    return fichas.join('\n');
}

void tst_interrumpido::loEscritoEsta_data()
{
    QTest::addColumn<int>("lugar");
    QTest::addColumn<int>("teclado");
    for (int lugar = 0; lugar < numeroLugares; ++lugar)
        for (int teclado = 0; teclado < numeroTeclado; ++teclado)
            if (EsPruebaLarga() || lugares[lugar].teclado == teclado)
                QTest::addRow("%s, %s", lugares[lugar].nombre, teclados[teclado]) << lugar << teclado;
}

void tst_interrumpido::loEscritoEsta()
{
    QFETCH(int, lugar);
    QFETCH(int, teclado);
    const auto& suyo = lugares[lugar];
    const auto donde = ELugar(lugar);
    const auto que = ETeclado(teclado);
    if (donde == Filtro && que == Manejador)
        QSKIP("No handler hears of what is typed into a dialog of the program.");
    const QString antes = suyo.antes, todo = antes + suyo.despues;
    // Hides the list of codes of the same name within this function. Here it tells that he types
    // as a scanner does.
    const bool codigos = antes.contains('\n');
    QVERIFY2(Abre(donde), qPrintable(m_cliente->Pregunta("ventana")));
    QVERIFY(Teclea(antes));
    Interrumpe(que, donde);
    QVERIFY(Teclea(suyo.despues));
    QVERIFY2(Lee(que), qPrintable(m_cliente->Pregunta("ventana")));
    // These three open a window that may swallow keys, so he looks at what stands there and writes
    // the rest again. After the others nothing is repeated: what he typed has to arrive unaided.
    if (que == Manejador || que == Reloj || que == RelojPide) {
        QThread::msleep(500);
        const int escrito = GetEscrito(donde);
        // What was typed before the interruption must not be lost. With codes, lastIndexOf('\n') +
        // 1 is 14, the two complete rows, as "gra" does not count yet. Without them it is 0, which
        // rejects the -1 of a wrong text, and the second condition asks for the whole first half.
        QVERIFY2(escrito >= antes.lastIndexOf('\n') + 1 && (codigos || escrito >= antes.size()),
                 qPrintable(m_cliente->Pregunta(codigos ? "filas" : "escrito")));
        // With 14 standing he starts again at "gra003", and the "gra" still in the cell would make
        // it "gragra003" if it were not selected.
        if (codigos && m_cliente->Pregunta("columna") == "ARTICULO") // half a code may stand there
            QVERIFY(m_escritorio.Teclea({"ctrl+a"}, 50));
        QVERIFY(Teclea(todo.mid(escrito)));
    }
    if (!m_cliente->EsperaA(
            "ventana", [&](const QString&) { return GetEscrito(donde) == todo.size(); }, 10000))
        QFAIL(qPrintable(m_cliente->Pregunta(codigos ? "filas" : "escrito")));
    switch (donde) {
    case Filtro: QVERIFY(m_escritorio.Teclea({"Escape"}, 50)); break;
    case Pagina: QVERIFY(m_escritorio.Teclea({"Return"}, 50)); break;
    case EnRejilla:
    case EnAvanzada:
        QCOMPARE(m_cliente->Pregunta("texto NOTA"), QString());
        QVERIFY(m_escritorio.Teclea({"ctrl+F4"}, 50));
        break;
    default: QVERIFY(m_cliente->Clic("boton Aceptar"));
    }
    // Tried repeatedly, because the commit reaches the database some time after the key or the
    // click.
    if (donde != Filtro)
        QTRY_COMPARE_WITH_TIMEOUT(GetGuardado(donde), QString(suyo.guardado), 10000);
    // The next row uses this client and expects no dialog in its way.
    QVERIFY(m_cliente->EsperaA("ventana", Es("ZCClientWindow"), 5000));
    if (donde == Filtro)
        QVERIFY(m_escritorio.Teclea({"ctrl+F4"}, 50));
}

void tst_interrumpido::unoTrasOtro_data()
{
    QTest::addColumn<QStringList>("retorno");
    // The second Return comes 0.18 seconds after the first, when the card may be closing. Held for
    // a second, the key repeats by itself.
    QTest::newRow("pressed twice") << QStringList{"key", "Return", "sleep", "0.18", "key", "Return"};
    QTest::newRow("held") << QStringList{"keydown", "Return", "sleep", "1", "keyup", "Return"};
}

/// Customers, with a Return behind each that goes on in what it has closed.
void tst_interrumpido::unoTrasOtro()
{
    QFETCH(QStringList, retorno);
    QVERIFY(HayCliente() && m_cliente->Clic("boton Clientes") && m_cliente->EsperaA("titulo", Es("Clientes")));
    const auto getNombres = [this] {
        QStringList nombres;
        for (const Ficha& una : m_sesion->Lee("CLIENTES", "ID"))
            nombres << una.Texto("NAME");
        return nombres;
    };
    QStringList esperados = getNombres();
    for (const char* nombre : {"uno", "dos", "tres"}) {
        // The tag keeps the names of the two rows apart, as the customers of the first row are
        // still there in the second.
        esperados << QString(nombre) + QTest::currentDataTag();
        QVERIFY(m_escritorio.Teclea({"Insert"}, 50));
        QVERIFY(m_cliente->EsperaA("titulo", [](const QString& dicho) { return dicho != "Clientes"; }));
        QVERIFY(m_escritorio.Teclea(Escritorio::Teclas(esperados.last()), 15) && m_escritorio.Haz(retorno));
    }
    QVERIFY(m_cliente->EsperaA("titulo", Es("Clientes"), 5000));
    // In order of ID the new customers stand at the end. A Return that acted twice would add a
    // customer too many or leave one out, and either shows here.
    QCOMPARE(getNombres(), esperados);
    QVERIFY(m_escritorio.Teclea({"ctrl+F4"}, 50));
}

/// The key of "Moverse a hermano", held, goes from card to card.
void tst_interrumpido::hojea()
{
    QVERIFY(HayCliente() && m_cliente->Clic("boton Clientes") && m_cliente->EsperaA("titulo", Es("Clientes")));
    QVERIFY(m_escritorio.Teclea({"Home", "Return"}, 50) && m_cliente->EsperaA("texto ID", Esta));
    const int primero = m_cliente->Pregunta("texto ID").toInt();
    QVERIFY(m_escritorio.Haz({"keydown", "F8", "sleep", "1.5", "keyup", "F8"}));
    // More than two further on, so from 1 at least to 4. One or two moves could come from a key
    // that does not repeat.
    QVERIFY(m_cliente->EsperaA(
        "texto ID", [=](const QString& dicho) { return dicho.toInt() > primero + 2; }, 5000));
    QVERIFY(m_escritorio.Teclea({"Escape", "ctrl+F4"}, 50));
}

/// The next one begins with a client of its own when he could not go on in this.
void tst_interrumpido::cleanup()
{
    if (!QTest::currentTestFailed())
        return;
    // The row may have failed while the server was stopped, and the next one would wait for it in
    // vain.
    m_ribera->Sigue();
    m_cliente.reset();
    // Requests that nobody has met are still there, and the next client would be interrupted by
    // them at the wrong moment.
    for (const char* pedido : {"avisa", "reloj", "pide", "tarda", "ocupa"})
        QFile::remove(m_carpeta.filePath(pedido));
}

int main(int argc, char** argv)
{
    // Both other roles return before the application object below is made, since Qt allows one per
    // process. The test itself has no windows and needs no more than QCoreApplication.
    if (qEnvironmentVariableIsSet("ZCLIENT_DIRECCION"))
        return ClienteObservado::Atiende(argc, argv);
    if (argc > 1 && !qstrcmp(argv[1], "otro"))
        return Escritorio::AbreOtroPrograma();
    const QCoreApplication aplicacion(argc, argv);
    tst_interrumpido prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_interrumpido.moc"
