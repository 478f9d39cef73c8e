/*
 * Checks how a dotted path of identifiers is followed from a form through tabs, data views, grids
 * and docks to the object it names. init() builds one application box with an example of each
 * step, and paths_data() lists paths with the expected end, the objects met on the way and the
 * error text. The same rows feed two tests: one follows the paths, the other renames the objects
 * along them and expects a stored path to follow. The remaining cases use the same box for event
 * connections, event variables and the remembered answer about the progress bar.
 */
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Control.h"
#include "core/kinds/Dock.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/Variable.h"
#include "core/store/ZCMapEstibador.h"

#include <QTest>

using Id = ZCIdentificadorPrimario;

// A null entry is shown as "-", so a part of a path that names no object stays visible in the
// comparison.
static QString IdsDe(const QList<const ZCMapObjeto*>& objetos)
{
    QStringList ids;
    for (const ZCMapObjeto* objeto : objetos)
        ids.append(objeto ? objeto->GetIdentificador().GetTexto() : QStringLiteral("-"));
    return ids.join(QLatin1Char(' '));
}

static ZCIdentificadorTotal Total(const ZCMapObjeto* objeto) { return {objeto->GetTipo(), objeto->GetFullID()}; }

class TestControl : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void paths_data();
    void paths();
    // Reuses the rows of paths(), so a path added there is tested for renames as well.
    void aRenameChangesItsElementOfAPath_data() { paths_data(); }
    void aRenameChangesItsElementOfAPath();
    void withoutAStartFrame();
    void theWalkTellsWhatEachElementNames();
    void eventConnections();
    void eventVariables();
    void theProgressBar();

private:
    ZCMapObjeto* Crea(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const char* id);
    ZCMapObjeto* CreaControl(ZCMapObjeto* formulario, const char* id, EMITipoControl tipo);

    ZCMapCaja* caja = nullptr;
    ZCMapObjeto* formulario = nullptr;
};

ZCMapObjeto* TestControl::Crea(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* objeto = contenedor->NewObjeto(kind);
    objeto->SetIdentificadorOnly(Id(id), false);
    return objeto;
}

// The type is set right away because what init() hangs on the control goes with it: subcontrols on
// a ctSeparadorDeFormularios, an object identifier on a ctVistaDeDatos.
ZCMapObjeto* TestControl::CreaControl(ZCMapObjeto* padre, const char* id, EMITipoControl tipo)
{
    ZCMapObjeto* control = Crea(padre, moControl, id);
    control->SetDataPropiedadOnly(Control_Tipo, qint8(tipo));
    return control;
}

/// A form F that shows, in turn, everything that a path can lead through, and a start frame with a dock.
void TestControl::init()
{
    caja = GetEstibador()->NewCajaAplicacion();
    caja->SetNombre(QStringLiteral("Ventas"));
    formulario = Crea(caja, moFormulario, "F");
    CreaControl(formulario, "NIF", ctEdicionAlfabetica);

    ZCMapObjeto* dentro = Crea(caja, moFormulario, "DENTRO");
    CreaControl(dentro, "CALLE", ctEdicionAlfabetica);
    // One tab shows the form DENTRO, the other shows nothing, so a path can both pass through a
    // tab and end at an empty one.
    ZCMapObjeto* pestanas = CreaControl(formulario, "PESTANAS", ctSeparadorDeFormularios);
    SetFormularioSubcontrol(Crea(pestanas, moSubcontrol, "DIRECCION"), dentro->GetFullID());
    Crea(pestanas, moSubcontrol, "VACIA");

    ZCMapObjeto* rejilla = Crea(caja, moRejilla, "R");
    Crea(rejilla, moColumna, "IMPORTE");
    ZCMapObjeto* multivista = Crea(caja, moMultiVista, "MV");
    SetIdObjetoMultiVista(multivista, 1, Total(rejilla));
    // The bloc shows F itself, so a path can come back to the form it started from, as FICHA.F.NIF
    // does.
    ZCMapObjeto* bloc = Crea(caja, moBlocFormularios, "BLOC");
    SetFormularioBlocFormularios(bloc, formulario->GetFullID());
    SetIdObjetoControl(CreaControl(formulario, "VISTA", ctVistaDeDatos), 0, Total(multivista));
    SetIdObjetoControl(CreaControl(formulario, "FICHA", ctVistaDeDatos), 0, Total(bloc));
    SetIdObjetoControl(CreaControl(formulario, "LINEAS", ctVistaDeDatos), 0, Total(rejilla));
    // A data view without an object: the control itself is found, but nothing behind it.
    CreaControl(formulario, "NADA", ctVistaDeDatos);

    ZCMapObjeto* marco = Crea(caja, moMarco, "AUTOEXEC");
    SetIdObjetoDock(Crea(marco, moDock, "IZQUIERDA"), Total(formulario));
    Crea(marco, moDock, "LIBRE");
}

void TestControl::paths_data()
{
    QTest::addColumn<QString>("senda");
    QTest::addColumn<QString>("final"); // empty: it leads nowhere
    QTest::addColumn<QString>("hallados");
    QTest::addColumn<QString>("error");
    const auto fila = [](const char* senda, const char* final, const char* hallados, const char* error = "") {
        // The error texts contain "º", so they are read as UTF-8.
        QTest::newRow(senda) << senda << final << hallados << QString::fromUtf8(error);
    };
    // An empty path means the starting form itself, and nothing is met on the way.
    fila("", "F", "");
    fila("NIF", "NIF", "NIF");
    // The text repeats the whole path and then names the first part that fails, counted from 1. If
    // the path has just one part, as in the next row, a short text without a number is enough.
    fila("NIF.X", "", "NIF", "NIF.X\nParte nº 2 inexistente: X");
    fila("OTRO", "", "", "OTRO inexistente");
    fila("PESTANAS.DIRECCION.CALLE", "CALLE", "PESTANAS DIRECCION CALLE");
    fila("PESTANAS.VACIA.CALLE", "", "PESTANAS VACIA", "PESTANAS.VACIA.CALLE\nParte nº 3 inexistente: CALLE");
    fila("VISTA", "VISTA", "VISTA");
    fila("VISTA.R", "R", "VISTA R"); // behind a control the view itself goes on
    fila("VISTA.R.IMPORTE", "IMPORTE", "VISTA R IMPORTE");
    fila("VISTA.R.IMPORTE.X", "IMPORTE", "VISTA R IMPORTE"); // columns lead nowhere: passed over
    fila("VISTA.OTRA", "", "VISTA", "VISTA.OTRA\nParte nº 2 inexistente: OTRA");
    fila("FICHA.F.NIF", "NIF", "FICHA F NIF");
    fila("LINEAS.IMPORTE", "IMPORTE", "LINEAS IMPORTE");
    fila("NADA.X", "", "NADA", "NADA.X\nParte nº 2 inexistente: X");
    // A path beginning with ".X" starts at the frame AUTOEXEC and not at the form.
    fila(".X", "AUTOEXEC", "AUTOEXEC");
    // The path ends at the form the dock shows, but the list of objects met holds the dock, since
    // that is what the element names.
    fila(".X.IZQUIERDA", "F", "AUTOEXEC IZQUIERDA");
    fila(".X.IZQUIERDA.NIF", "NIF", "AUTOEXEC IZQUIERDA NIF");
    fila(".X.DERECHA", "", "AUTOEXEC", ".X.DERECHA\nParte nº 2 inexistente: DERECHA");
    // ".X" counts as part 1 and LIBRE, which is found, as part 2. What is missing is the content
    // behind it, part 3, for which the path has no word, hence the "?".
    fila(".X.LIBRE", "", "AUTOEXEC LIBRE", ".X.LIBRE\nParte nº 3 inexistente: ?");
}

void TestControl::paths()
{
    QFETCH(QString, senda);
    QList<const ZCMapObjeto*> hallados;
    const ZCMapObjeto* objeto = formulario->ObtenerObjetosFromIdCompuestoControl(senda, hallados);
    QTEST(objeto ? objeto->GetIdentificador().GetTexto() : QString(), "final");
    QTEST(IdsDe(hallados), "hallados");
    QCOMPARE(GetEstibador()->GetControl(formulario, senda), objeto);
    QString error;
    // hallados still holds the result of the first call. Getting the same list again shows that it
    // is replaced and not added to.
    QCOMPARE(formulario->AnalizarIdCompuestoControl(senda, hallados, error), objeto);
    QTEST(IdsDe(hallados), "hallados");
    QTEST(error, "error");
}

void TestControl::aRenameChangesItsElementOfAPath()
{
    QFETCH(QString, senda);
    ZCMapObjeto* conexion = Crea(formulario, moEventoConnect, "CONEXION");
    SetIDCompuestoControlEventoConnect(conexion, senda);
    QList<const ZCMapObjeto*> hallados, otros;
    const ZCMapObjeto* objeto = formulario->ObtenerObjetosFromIdCompuestoControl(senda, hallados);
    // Renames the objects met one at a time. In VISTA.R.IMPORTE, renaming R must turn the stored
    // path into VISTA.NUEVO.IMPORTE, which still leads to the same object.
    for (const ZCMapObjeto* nombrado : qAsConst(hallados)) {
        const ZCIdentificadorPrimario id = nombrado->GetIdentificador();
        if (id == Id("AUTOEXEC"))
            continue; // with another name it is not the start frame
        QVERIFY(const_cast<ZCMapObjeto*>(nombrado)->SetIdentificador(Id("NUEVO"), false));
        const QString nueva = GetIDCompuestoControlEventoConnect(conexion);
        QCOMPARE(formulario->ObtenerObjetosFromIdCompuestoControl(nueva, otros), objeto);
        QCOMPARE(otros, hallados);
        // Putting the old identifier back into the new path must give the original text, so no
        // other element was touched. The rename is then undone, so that the next round starts from
        // the same path.
        QCOMPARE(QString(nueva).replace("NUEVO", id.GetTexto()), senda);
        QVERIFY(const_cast<ZCMapObjeto*>(nombrado)->SetIdentificador(id, false));
        QCOMPARE(GetIDCompuestoControlEventoConnect(conexion), senda);
    }
}

void TestControl::withoutAStartFrame()
{
    QList<const ZCMapObjeto*> hallados;
    QString error;
    const ZCMapObjeto* marco = caja->GetObjeto(moMarco, Id("AUTOEXEC"));
    // STATUS_BAR is no dock of the frame. AnalizarIdCompuestoControl() accepts it and answers with
    // the frame, from the form as well as from the frame itself, while
    // ObtenerObjetosFromIdCompuestoControl() finds nothing.
    QCOMPARE(formulario->AnalizarIdCompuestoControl(QStringLiteral(".X.STATUS_BAR"), hallados, error), marco);
    QCOMPARE(IdsDe(hallados), QStringLiteral("AUTOEXEC"));
    QCOMPARE(marco->AnalizarIdCompuestoControl(QStringLiteral("STATUS_BAR"), hallados, error), marco);
    QVERIFY(!formulario->ObtenerObjetosFromIdCompuestoControl(QStringLiteral(".X.STATUS_BAR"), hallados));
    QVERIFY(error.isEmpty());

    caja->DeleteAllObjetos(moMarco);
    QVERIFY(!formulario->ObtenerObjetosFromIdCompuestoControl(QStringLiteral(".X"), hallados));
    QVERIFY(!formulario->AnalizarIdCompuestoControl(QStringLiteral(".X.Y"), hallados, error));
    // Without the frame the error names the box and the missing AUTOEXEC, not a part of the path.
    QCOMPARE(error, QStringLiteral("El proyecto Ventas no tiene Marco AUTOEXEC"));
}

void TestControl::theWalkTellsWhatEachElementNames()
{
    QList<const ZCMapObjeto*> porParte;
    // The walk keeps one entry per part, with null for the X behind a column. The lists compared
    // in paths() leave such parts out.
    QVERIFY(formulario->SigueSendaControl({"VISTA", "R", "IMPORTE", "X"}, porParte));
    QCOMPARE(IdsDe(porParte), QStringLiteral("VISTA R IMPORTE -"));
}

void TestControl::eventConnections()
{
    ZCIdentificadorRef accion;
    accion.SetID("caja@IMPRIMIR");
    const auto conecta = [this](const char* id, EMISignalEventoConnect signal, const char* control,
                                const char* manejador) {
        ZCMapObjeto* conexion = Crea(formulario, moEventoConnect, id);
        SetSignalEventoConnect(conexion, signal);
        SetIDCompuestoControlEventoConnect(conexion, QString::fromLatin1(control));
        SetIDSlotEventoConnect(conexion, Id(manejador));
        return conexion;
    };
    const ZCMapObjeto* delControl = conecta("A", sgGanaFoco, "NIF", "M1");
    // An empty control path stands for the form itself, so the same signal can be connected once
    // for the form and once for NIF, and the lookup must keep them apart.
    const ZCMapObjeto* propia = conecta("B", sgGanaFoco, "", "M2");
    ZCMapObjeto* deAccion = conecta("C", sgAccionDisparada, "NIF", "AUSENTE");
    SetActionEventoConnect(deAccion, accion);
    // Only M1 gets a slot. The connections to M2 and AUSENTE are found, but looking for their slot
    // gives null.
    const ZCMapObjeto* m1 = Crea(formulario, moEventoSlot, "M1");

    QCOMPARE(formulario->GetEventoConnect(sgGanaFoco), propia);
    QCOMPARE(formulario->GetEventoConnect(sgGanaFoco, QStringLiteral("NIF")), delControl);
    QCOMPARE(formulario->GetEventoConnect(accion), deAccion);
    QVERIFY(!formulario->GetEventoConnect(sgPierdeFoco));
    QCOMPARE(formulario->GetEventoSlot(sgGanaFoco, QStringLiteral("NIF")), m1);
    QVERIFY(!formulario->GetEventoSlot(sgGanaFoco)); // its handler is gone
    QVERIFY(!formulario->GetEventoSlotAction(accion));
}

void TestControl::eventVariables()
{
    QList<ZCMapObjeto*> creadas;
    ZCMapObjeto* rejilla = caja->GetObjeto(moRejilla, Id("R"));
    // One of the variables already exists in the grid, so only the two missing ones are created; a
    // second call finds nothing left to do and returns false.
    Crea(rejilla, moVariable, "EVENT_PARAMS");
    QVERIFY(rejilla->CreaVariablesEventParam(creadas));
    QCOMPARE(creadas.size(), 2);
    QVERIFY(!rejilla->CreaVariablesEventParam(creadas));
    // Cleared so that the count below is that of the form alone, which gets two variables and no
    // EVENT_SENDER_COL.
    creadas.clear();
    QVERIFY(formulario->CreaVariablesEventParam(creadas));
    QCOMPARE(creadas.size(), 2);
    const ZCMapObjeto* parametros = formulario->GetObjeto(moVariable, Id("EVENT_PARAMS"));
    QVERIFY(GetArrayVariable(parametros));
    QCOMPARE(GetPersistenciaVariable(parametros), perMemoria);
    QVERIFY(!formulario->GetObjeto(moVariable, Id("EVENT_SENDER_COL")));
    QVERIFY(!formulario->GetObjeto(moControl, Id("NIF"))->PuedeCrearVariablesEventParam());
    QVERIFY(!caja->NewObjeto(moMenu)->PuedeCrearVariablesEventParam());
}

void TestControl::theProgressBar()
{
    ZCMapObjeto* proceso = caja->NewObjeto(moProceso);
    QVERIFY(!proceso->ManejaProgressBar());
    ZCMapObjeto* instruccion = proceso->NewObjeto(moInstruccion)->NewObjeto(moInstruccion);
    SetComandoInstruccion(instruccion, EMIComandoInstruccion(149));
    // The first answer was false and may have been remembered, so a change two levels further down
    // has to discard it.
    QVERIFY(proceso->ManejaProgressBar()); // what was found before is forgotten
    // Copied while the instruction is active. The copy must go on answering true by itself after
    // the original's instruction is switched off.
    const ZCMapObjeto copia(*proceso);
    instruccion->SetDataPropiedad(Instruccion_Desactivada, true);
    QVERIFY(!proceso->ManejaProgressBar());
    QVERIFY(copia.ManejaProgressBar());
    // The setter ending in Only must discard the remembered answer too, or the process would go on
    // answering false.
    instruccion->SetDataPropiedadOnly(Instruccion_Desactivada, false);
    QVERIFY(proceso->ManejaProgressBar());
    proceso->DeleteAllObjetos(moInstruccion);
    QVERIFY(!proceso->ManejaProgressBar());
}

QTEST_MAIN(TestControl)
#include "tst_control.moc"
