/*
 * Drives the property inspector with real keys and clicks over a sample solution and compares the
 * objects' saved bytes before and after. The path is object, source model, filtering proxy, tree
 * view and then the editor in a cell; tests name a property by its source index and Edita takes it
 * to the view. Three tests share the rows of valuesByKeyboard_data, one for each pair of data type
 * and editor. All tests share one solution, one window and one undo stack, which cleanup rolls
 * back and empties after each row.
 */
#include "basegui/app/ZCMainWindow.h"
#include "basegui/drawing/ZCEstilo.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Intercomunicador.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/ZCEnumList.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyProxyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/editors/Teclado.h"

#include <QComboBox>
#include <QLineEdit>
#include <QUndoStack>
#include <QtTest>

// The saved form stands for the whole object: two equal arrays mean that nothing which is stored
// has changed. The stream version is fixed so that the bytes do not depend on the default of the
// Qt in use.
static QByteArray Bytes(const ZCMapObjeto* objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    objeto->SaveBinary(s);
    return bytes;
}

/// The property inspector over the sample solution, used as people use it.
class TestInspector : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanup();
    void lookingChangesNothing_data();
    void lookingChangesNothing();
    void valuesByKeyboard_data();
    void valuesByKeyboard();
    void whatOpensIsCancelled_data() { valuesByKeyboard_data(); }
    void whatOpensIsCancelled();
    void lettersStayInTheirRow_data() { valuesByKeyboard_data(); }
    void lettersStayInTheirRow();
    void whatCannotBeShownStays_data();
    void whatCannotBeShownStays();
    void whatIsTypedIsStored_data();
    void whatIsTypedIsStored();
    void whatIsTypedIsStoredBeforeAnotherObjectIsShown();
    void whatIsTypedInThePopupIsStored();
    void aClickOpensTheRowThatWasKept_data();
    void aClickOpensTheRowThatWasKept();
    void aLockedBoxCanBeReadAlone();
    void theObjectGoes();
    void passwordsAreNotShown();
    void theWheelScrolls();
    void whereAFieldStaysClosedIsTold();
    void whatALinkedRecordShowsIsToBeRead();
    void whatOthersGoOnReadingIsTold();

public slots:
    // Public, because Qt Test would run a private slot as a test. ConnectOutput finds it by its
    // name and signature in text, so renaming it breaks the connection only at run time.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    QWidget* Edita(const QModelIndex&);

    Solucion m_solucion{};
    QStringList m_mensajes;
    QList<CaminoObjeto> m_objetos; ///< of the sample, one of each kind at least; an undo makes them anew
    ZCMainWindow* m_ventana = nullptr;
    ZCMapObjetoPropertyTreeView* m_inspector = nullptr;
    ZCMapObjetoPropertyModel* m_modelo = nullptr;
    ZCMapObjetoPropertyProxyModel* m_visibles = nullptr;
};

/// Whether all is to be looked at, which takes a quarter of an hour.
static bool Todos() { return EsPruebaLarga(); }

// Goes through the parts depth first. It descends even into a part whose class was already seen,
// since something new may lie further down. The set comes from the caller, so one representative
// can serve several objects; in a long run every part is taken.
static void JuntaSubobjetos(ZCMapObjeto* objeto, QSet<int>& vistos, QList<ZCMapObjeto*>& hallados)
{
    // Of each kind of sub-object, and of each instruction, one.
    for (EMITipoMapObjeto kind : objeto->GetTiposSubcajas()) {
        for (int i = 0; i < objeto->GetNumeroObjetos(kind); ++i) {
            ZCMapObjeto* sub = objeto->GetObjetoEn(kind, i);
            // One number for kind and command: an instruction with command 152 gets its kind times
            // 1000 plus 152. Commands must stay below 1000, or they would run into the next kind.
            const int clase = kind * 1000 + (kind == moInstruccion ? GetComandoInstruccion(sub) : 0);
            if (Todos() || !vistos.contains(clase)) {
                vistos.insert(clase);
                hallados.append(sub);
            }
            JuntaSubobjetos(sub, vistos, hallados);
        }
    }
}

/// One part of each kind, with its parts.
static void Completa(ZCMapObjeto* objeto, int niveles, QList<ZCMapObjeto*>& hechos)
{
    hechos.append(objeto);
    // The levels count downwards: with 2, the object gets children and grandchildren and no more.
    // Kinds that are made automatically are skipped, and so is a part that the object declines to
    // make.
    for (int i = 0; niveles > 0 && i < objeto->GetNumeroTiposSubObjetos(); ++i)
        if (!ZCMapObjeto::EsObjetoAuto(objeto->GetTipoSubObjeto(i)))
            if (ZCMapObjeto* sub = objeto->NewObjeto(objeto->GetTipoSubObjeto(i)))
                Completa(sub, niveles - 1, hechos);
}

void TestInspector::initTestCase()
{
    // The order matters throughout: the sample first, then the objects it lacks, then the paths to
    // all of them, and the window last.
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    QSet<int> vistos;
    QList<ZCMapObjeto*> objetos;
    for (ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
        for (int kind = 0; kind < moNumeroDeTipos; ++kind) {
            if (!caja->EsTipoValidoParaContenerlo(EMITipoMapObjeto(kind)))
                continue;
            for (int i = 0; i < caja->GetNumeroObjetos(EMITipoMapObjeto(kind)); ++i) {
                ZCMapObjeto* objeto = caja->GetObjetoEn(EMITipoMapObjeto(kind), i);
                // Principal objects are all taken; only their parts are thinned out to one of each
                // class.
                objetos.append(objeto);
                JuntaSubobjetos(objeto, vistos, objetos);
            }
        }
    }
    // What the sample does not have: all kinds, and all commands.
    const ZCMapObjeto* clientes = m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"));
    // Kinds that hang from a table are given CLIENTES as theirs; the others get none.
    for (ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        for (int kind = 0; kind < moNumeroDeTipos; ++kind)
            if (caja->EsTipoValidoParaContenerlo(EMITipoMapObjeto(kind)))
                Completa(Nuevo(caja, EMITipoMapObjeto(kind), "PRUEBA", "Prueba",
                               ZCMapObjeto::EsObjetoAsociadoTabla(EMITipoMapObjeto(kind)) ? clientes : nullptr),
                         2, objetos);
    ZCMapObjeto* proceso = Nuevo(m_solucion.aplicacion, moProceso, "ZCOMANDOS", "Comandos", clientes);
    // One instruction for each command, added in order, so that the position in this process
    // equals the command number. The lookup of 152 further down relies on it.
    for (int comando = 0; comando < ciNumeroDeComandos; ++comando) {
        objetos.append(proceso->NewObjeto(moInstruccion));
        SetComandoInstruccion(objetos.last(), EMIComandoInstruccion(comando));
    }
    // The formulas of one command belong to the variables that a protocol receives.
    ZCMapObjeto* protocolo = Nuevo(m_solucion.aplicacion, moProtocoloTCP, "PROTOCOLO", "Protocolo");
    // The protocol may already have its client side; a second one is made only if it does not.
    ZCMapObjeto* cliente = GetIntercomunicadorProtocoloTCP(protocolo, comCliente);
    if (!cliente) {
        cliente = protocolo->NewObjeto(moIntercomunicador);
        SetIDIntercomunicador(cliente, comCliente);
    }
    // The variable has to exist before its identifier can be listed among those that the client
    // side receives.
    SetIdVariablesIntercomunicador(cliente, {PonVariable(cliente, "DATO", tvAlfabetico)->GetIdentificador()});
    SetParamInstruccion(proceso->GetObjetoEn(moInstruccion, 152), 1, protocolo->GetFullID().GetTexto());
    // Paths are kept instead of pointers because undoing can make an object anew at another
    // address; GetObjeto finds the present one each time.
    for (const ZCMapObjeto* objeto : qAsConst(objetos))
        m_objetos.append(CaminoObjeto(objeto));
    m_ventana = new ZCMainWindow(QStringLiteral("tst_inspector"));
    m_inspector = new ZCMapObjetoPropertyTreeView;
    m_modelo = new ZCMapObjetoPropertyModel(m_inspector);
    m_visibles = new ZCMapObjetoPropertyProxyModel(m_inspector);
    m_visibles->setSourceModel(m_modelo);
    m_inspector->setModel(m_visibles);
    m_ventana->setCentralWidget(m_inspector);
    m_ventana->resize(600, 800);
    m_ventana->show();
    // Keys go to the widget with the focus, and a widget has that only in an active window, so no
    // test starts before this one is.
    m_ventana->activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana));
}

void TestInspector::cleanup()
{
    // Showing nothing comes first: it closes an open editor and stores what was typed, which then
    // is on the stack in time to be undone. Clearing at the end lets the next row count its steps
    // from zero.
    m_modelo->setMapObjeto(nullptr);
    while (m_ventana->GetUndoStack()->canUndo())
        m_ventana->GetUndoStack()->undo();
    m_ventana->GetUndoStack()->clear();
}

void TestInspector::lookingChangesNothing_data()
{
    QTest::addColumn<QString>("caja");
    QTest::addColumn<int>("kind");
    // One row for each box and kind, so that a failure names the kind whose editor touched
    // something.
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas()) {
            QString plural;
            ZCMapObjeto::GetMapInfoNombrePlural(kind, plural);
            QTest::addRow("%s: %s", qPrintable(caja->GetIdentificador()), qPrintable(plural))
                << caja->GetIdentificador() << int(kind);
        }
    }
}

void TestInspector::lookingChangesNothing()
{
    QFETCH(QString, caja);
    QFETCH(int, kind);
    const ZCMapCaja* suya = GetEstibador()->GetCaja(caja);
    QSet<int> vistos;
    // A short run looks at no more than four objects of each kind.
    const int cuantos = Todos() ? suya->GetNumeroObjetos(EMITipoMapObjeto(kind)) : 4;
    for (int i = 0; i < cuantos && i < suya->GetNumeroObjetos(EMITipoMapObjeto(kind)); ++i) {
        ZCMapObjeto* principal = suya->GetObjetoEn(EMITipoMapObjeto(kind), i);
        const QByteArray antes = Bytes(principal);
        QList<ZCMapObjeto*> objetos{principal};
        JuntaSubobjetos(principal, vistos, objetos);
        for (ZCMapObjeto* objeto : qAsConst(objetos)) {
            m_modelo->setMapObjeto(objeto);
            // Persistent, because the walk opens and closes editors, and a plain index would not
            // outlive a reload of the rows.
            const QPersistentModelIndex propiedades = m_visibles->index(0, 0);
            m_inspector->expand(propiedades);
            m_inspector->setCurrentIndex(propiedades);
            m_inspector->setFocus();
            // The key goes to whatever has the focus: once a row is open that is its editor, not
            // the tree. This first press steps from the folder to its first property.
            QTest::keyClick(QApplication::focusWidget(), Qt::Key_Down);
            int visitadas = 0;
            // Ends when the current row leaves the folder or a key no longer moves it; the limit
            // of 1000 keeps a walk that goes round in circles from running forever.
            for (; m_inspector->currentIndex().parent() == propiedades && visitadas < 1000; ++visitadas) {
                const QPersistentModelIndex fila = m_inspector->currentIndex();
                QTest::keyClick(QApplication::focusWidget(), Qt::Key_Down);
                if (m_inspector->currentIndex() == fila)
                    break;
            }
            // With five properties and another row below them the count is 5; with nothing below,
            // the last press does not move and it stays at 4. Hence a range and not an exact
            // number. An automatic object may have fewer than three.
            QVERIFY((objeto->EsObjetoAuto() || visitadas >= 3) && visitadas <= m_visibles->rowCount(propiedades));
            if (Todos()) {
                m_inspector->setFocus();
                m_inspector->setCurrentIndex(propiedades);
            }
            // Tab is tried as well: three steps from where the arrow keys ended, or in a long run
            // the whole folder again from the top.
            for (int fila = 0; fila < (Todos() ? visitadas : 3); ++fila)
                QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab);
        }
        // The last editor is closed before the bytes are compared, so a value that is written only
        // on closing is caught too.
        m_modelo->setMapObjeto(nullptr);
        QVERIFY2(Bytes(principal) == antes, principal->GetIdentificador().GetID().constData());
        QCOMPARE(m_ventana->GetUndoStack()->count(), 0);
    }
}

/// Opens the cell and gives it the keyboard.
QWidget* TestInspector::Edita(const QModelIndex& fuente)
{
    // A property that the proxy filters out has no index in the view, and the answer is null.
    const QModelIndex celda = m_visibles->mapFromSource(fuente);
    if (!celda.isValid())
        return nullptr;
    // Pop-ups leave no window active where there is no window manager.
    m_ventana->activateWindow();
    if (!QTest::qWaitForWindowActive(m_ventana))
        return nullptr;
    m_inspector->expand(celda.parent());
    m_inspector->setFocus();
    m_inspector->setCurrentIndex(QModelIndex()); // what is put back after a reload is current, but not open
    m_inspector->setCurrentIndex(celda);
    // The editor takes the focus when it opens. If the tree still has it, the cell did not open
    // and the answer is null, which the test of the locked box uses as its proof.
    QWidget* foco = QApplication::focusWidget();
    return foco && foco != m_inspector ? foco : nullptr;
}

/// What to press for a value that is not the one there.
static const struct
{
    EMITipoDeDato tipo;
    EMITipoEditor editor;
    // Keys by name, pressed in order, with a plus sign between a modifier and its key; what stands
    // in single quotes is typed. The sequence has to end with the value accepted.
    const char* teclas;
} teclasDePares[] = {
    {tdIdentificador, teNormal, "F4 End Return"},
    {tdIdentificador, teListaEditable, "Ctrl+A 'NUEVA' Return"},
    {tdReferencia, teNormal, "F4 End Return"},
    {tdReferenciaTotal, teNormal, "F4 End Right End Right End Return"},
    {tdTextosIdiomas, teNormal, "Ctrl+A 'Otro' Return"},
    {tdTexto, teNormal, "Ctrl+A 'Otro' Return"},
    {tdTexto, teListaTextos, "F4 End Return"},
    {tdTexto, teSerieWindows, "F4 Tab Down Return"},
    {tdTexto, teSeriePosix, "F4 Tab Down Return"},
    {tdListaTextos, teNormal, "F4 'Otro' Ctrl+Return"},
    {tdFormula, teNormal, "Ctrl+A '1+1' Return"},
    {tdFormula, teFormulaFicha, "Ctrl+A '1+1' Return"},
    {tdFormula, teCampo, "F4 End Right End Return"},
    {tdFormula, teCampoObjeto, "F4 End Right End Return"},
    {tdListaFormulas, teNormal, "F4 Ctrl+A '1+1' Return"},
    {tdBool, teNormal, "F4 End Return"},
    {tdDouble, teNormal, "Ctrl+A '7' Return"},
    {tdInt8, teNormal, "Ctrl+A '7' Return"},
    {tdInt8, teLista, "F4 End Return"},
    {tdUInt8, teNormal, "Ctrl+A '7' Return"},
    {tdUInt8, teBits, "F4 Space Return"},
    {tdInt16, teNormal, "Ctrl+A '7' Return"},
    {tdInt16, teLista, "F4 End Return"},
    {tdInt16, tePlataformas, "F4 Down Return"},
    {tdUInt16, teNormal, "Ctrl+A '7' Return"},
    {tdInt32, teNormal, "Ctrl+A '7' Return"},
    {tdInt32, teLista, "F4 End Return"},
    {tdUInt32, teNormal, "Ctrl+A '7' Return"},
    {tdColor, teNormal, "F4 Tab Tab Up Return"},
    {tdFont, teNormal, "F4 Down Right Down Return"},
    {tdControl, teNormal, "Ctrl+A 'OTRO' Return"},
    {tdScript, teNormal, "F4 Home Right Down Right Down Return"},
};

// Null means that the pair is not in the table. The test then fails as a new pair, so whoever adds
// an editor or a data type has to say here which keys change its value.
static const char* GetTeclas(int tipo, int editor)
{
    for (const auto& par : teclasDePares)
        if (par.tipo == tipo && par.editor == editor)
            return par.teclas;
    return nullptr;
}

/// Every pair of data type and editor that any kind has, and any parameter of an instruction.
void TestInspector::valuesByKeyboard_data()
{
    QTest::addColumn<bool>("parametro");
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("editor");
    QSet<QString> vistos;
    // Adds a row the first time a pair turns up and names it after the property where it was
    // found. A negative type is skipped.
    const auto fila = [&](const QString& donde, bool parametro, int tipo, int editor) {
        // Pairs are edited in the windows of pipes alone; flags of 16 bits belong to a property that is never shown.
        const bool sinEditor = tipo == tdImagen || tipo == tdParametro || tipo == tdListaCampoFormula ||
                               (tipo == tdUInt16 && editor == teBits) || editor == teCalculada;
        // Whether it is a parameter is part of the key, so the same type and editor are tried once
        // as a property and once as a parameter of an instruction.
        const QString par = QStringLiteral("%1 %2 %3").arg(parametro).arg(tipo).arg(editor);
        if (tipo < 0 || sinEditor || vistos.contains(par))
            return;
        vistos.insert(par);
        QTest::newRow(qPrintable(donde)) << parametro << tipo << editor;
    };
    for (int k = 0; k < moNumeroDeTipos; ++k) {
        const auto kind = EMITipoMapObjeto(k);
        for (int i = 0; i < ZCMapObjeto::GetNumeroPropiedades(kind); ++i) {
            QString nombre, propiedad;
            ZCMapObjeto::GetMapInfoNombreSingular(kind, nombre);
            ZCMapObjeto::GetNombrePropiedad(kind, i, propiedad);
            fila(nombre + QStringLiteral(": ") + propiedad, false, ZCMapObjeto::GetTipoDeDatoPropiedad(kind, i),
                 ZCMapObjeto::GetTipoEditorPropiedad(kind, i));
        }
    }
    for (int c = 0; c < ciNumeroDeComandos; ++c) {
        const auto comando = EMIComandoInstruccion(c);
        // Parameters count from 1, up to and including their number.
        for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(comando); ++n)
            fila(QStringLiteral("Instrucción %1, parámetro %2").arg(c).arg(n), true,
                 GetTipoDeDatoParamInstruccion(comando, n), GetTipoEditorParamInstruccion(comando, n));
    }
}

struct PropiedadDe
{
    // A plain pointer, good only until an undo makes the object anew; that is why each test asks
    // GetPropiedades for a fresh list.
    ZCMapObjeto* objeto;
    int propiedad;
};

/// Many a property can be edited only once another one, of the object or its owner, has a certain value.
static bool HazEditable(ZCMapObjeto* objeto, int propiedad)
{
    // Tries first without touching anything. After that it flips each Boolean and goes through
    // each value of the short lists, looking after every change whether the property has become
    // editable. What was tried is not put back, so callers must take their bytes afterwards.
    if (objeto->IsEnablePropiedad(propiedad))
        return true;
    // The owner may be null, which the inner loop checks before using it.
    for (ZCMapObjeto* o : {objeto, objeto->GetObjetoPadre()}) {
        for (int i = 0; o && i < o->GetNumeroPropiedades(); ++i) {
            if (o->GetTipoDeDatoPropiedad(i) == tdBool) {
                o->SetDataPropiedad(i, !static_cast<const ZCMapObjeto*>(o)->Propiedad<bool>(i));
            } else if (o->GetTipoDeDatoPropiedad(i) == tdInt8 && o->GetTipoEditorPropiedad(i) == teLista) {
                ZCEnumList valores;
                o->GetItemsPropiedad(i, valores);
                for (const QVariant& valor : qAsConst(valores.valores)) {
                    o->SetDataPropiedad(i, static_cast<signed char>(valor.toInt()));
                    if (objeto->IsEnablePropiedad(propiedad))
                        return true;
                }
            }
            if (objeto->IsEnablePropiedad(propiedad))
                return true;
        }
    }
    return false;
}

/// Those that can be edited, of the sample and of what was made for this.
static QList<PropiedadDe> GetPropiedades(const QList<CaminoObjeto>& objetos, bool parametro, int tipo, int editor)
{
    QList<PropiedadDe> propiedades;
    // The first round takes only what can be edited as it stands. The second, which alters
    // objects, runs only if the first found nothing.
    for (const bool cambia : {false, true}) {
        for (const CaminoObjeto& camino : objetos) {
            ZCMapObjeto* objeto = camino.GetObjeto();
            // The tests for type and editor stand before HazEditable in the condition, so only
            // objects with a fitting property are altered. A path whose object no longer exists
            // gives null and is passed over.
            for (int i = 0; objeto && !objeto->EsObjetoAuto() && i < objeto->GetNumeroPropiedades(); ++i)
                if ((objeto->GetTipoDeDatoPropiedad(i) == tdParametro) == parametro &&
                    objeto->ResuelveTipoDeDatoPropiedad(i) == tipo &&
                    objeto->ResuelveTipoEditorPropiedad(i) == editor &&
                    (cambia ? HazEditable(objeto, i) : objeto->IsEnablePropiedad(i)))
                    propiedades.append({objeto, i});
        }
        if (!propiedades.isEmpty())
            break;
    }
    return propiedades;
}

void TestInspector::valuesByKeyboard()
{
    QFETCH(bool, parametro);
    QFETCH(int, tipo);
    QFETCH(int, editor);
    const char* teclas = GetTeclas(tipo, editor);
    QVERIFY2(teclas, "a new pair");
    QString probadas;
    // Some have one choice only.
    const QList<PropiedadDe> propiedades = GetPropiedades(m_objetos, parametro, tipo, editor);
    // Up to twelve candidates, because the keys may change nothing in one that offers a single
    // choice. The first that does change is checked, and the test ends there.
    for (const PropiedadDe& p : propiedades.mid(0, 12)) {
        ZCMapObjeto* principal = p.objeto->GetObjetoPrincipal();
        // Taken after GetPropiedades, which may have altered the object, so that undoing has to
        // lead back to this state.
        const QByteArray antes = Bytes(principal);
        QString nombre;
        p.objeto->GetNombrePropiedad(p.propiedad, nombre);
        nombre.prepend(p.objeto->GetFullID().GetTexto() + QStringLiteral(": "));
        probadas += nombre + QStringLiteral(", ");

        m_modelo->setMapObjeto(p.objeto);
        QVERIFY2(Edita(m_modelo->GetIndex(p.propiedad, 1)), qPrintable(nombre));
        Teclado teclado(QString::fromLatin1(teclas));
        // The keys are delivered by the event loop, which this keeps running until the last one
        // has been pressed.
        QTRY_VERIFY(teclado.HaTerminado());
        while (QWidget* popup = QApplication::activePopupWidget())
            popup->close();
        m_modelo->setMapObjeto(nullptr); // also stores what only the end of the edit does

        const QByteArray despues = Bytes(principal);
        // No change is no failure yet: the next property gets its turn, and the test fails only
        // when all have been tried.
        if (despues == antes)
            continue;
        QUndoStack* pila = m_ventana->GetUndoStack();
        // However many keys it took, one edit is one step for the user. Undo must restore the
        // earlier bytes exactly, and redo the later ones.
        QCOMPARE(pila->count(), 1);
        pila->undo();
        QVERIFY2(Bytes(principal) == antes, qPrintable(nombre));
        pila->redo();
        QVERIFY2(Bytes(principal) == despues, qPrintable(nombre));
        return;
    }
    QVERIFY2(false, qPrintable(QStringLiteral("nothing changed: ") + probadas));
}

/// Of each pair one property; in a long run each property of each kind, and each parameter.
void TestInspector::whatOpensIsCancelled()
{
    QFETCH(bool, parametro);
    QFETCH(int, tipo);
    QFETCH(int, editor);
    QSet<QString> vistas;
    const QList<PropiedadDe> propiedades = GetPropiedades(m_objetos, parametro, tipo, editor);
    for (const PropiedadDe& p : propiedades) {
        // Kind, property and, for parameters alone, the command, since the same parameter of two
        // commands can open different editors.
        const QString cual = QStringLiteral("%1 %2 %3")
                                 .arg(p.objeto->GetTipo())
                                 .arg(p.propiedad)
                                 .arg(parametro ? int(GetComandoInstruccion(p.objeto)) : 0);
        // Asked again because making one property editable may have closed another of the same
        // object that was already on the list.
        if (vistas.contains(cual) || !p.objeto->IsEnablePropiedad(p.propiedad))
            continue;
        vistas.insert(cual);
        const ZCMapObjeto* principal = p.objeto->GetObjetoPrincipal();
        const QByteArray antes = Bytes(principal);
        m_modelo->setMapObjeto(p.objeto);
        const QString nombre = p.objeto->GetFullID().GetTexto() + QLatin1Char(' ') + cual;
        QVERIFY2(Edita(m_modelo->GetIndex(p.propiedad, 1)), qPrintable(nombre));
        Teclado teclado(QStringLiteral("F4 Escape"));
        // Escape may have a pop-up or a modal dialog to close, so waiting for the keys alone would
        // be too early.
        QTRY_VERIFY_WITH_TIMEOUT(
            teclado.HaTerminado() && !QApplication::activePopupWidget() && !QApplication::activeModalWidget(), 60000);
        m_modelo->setMapObjeto(nullptr);
        QVERIFY2(Bytes(principal) == antes, qPrintable(nombre));
        // Cancelling must leave no step behind either, not even one that changes nothing.
        QVERIFY2(m_ventana->GetUndoStack()->count() == 0, qPrintable(nombre));
        // In a short run one property stands for its pair.
        if (!Todos())
            break;
    }
    // Without this the test would pass when no property of the pair could be opened at all.
    QVERIFY(!vistas.isEmpty());
}

/// Also when the value's editor has no use for them: another row would take what follows.
void TestInspector::lettersStayInTheirRow()
{
    QFETCH(bool, parametro);
    QFETCH(int, tipo);
    QFETCH(int, editor);
    const PropiedadDe p = GetPropiedades(m_objetos, parametro, tipo, editor).value(0);
    m_modelo->setMapObjeto(p.objeto);
    QVERIFY(Edita(m_modelo->GetIndex(p.propiedad, 1)));
    // Persistent, since typing may reload the rows and the comparison below needs the same row
    // afterwards.
    const QPersistentModelIndex fila = m_inspector->currentIndex();
    // Item views in Qt jump to the row whose text begins with the letters typed. Keys that the
    // cell's editor passed on would start that search in the tree and move the current row.
    for (const char* letras : {"'ident'", "'nombre'"}) {
        Teclado teclado(QString::fromLatin1(letras));
        QTRY_VERIFY_WITH_TIMEOUT(teclado.HaTerminado(), 60000);
        while (QWidget* popup = QApplication::activePopupWidget())
            popup->close();
        QCOMPARE(m_inspector->currentIndex(), QModelIndex(fila));
    }
}

/// Values of another computer, of another version, or of a box that is not there.
void TestInspector::whatCannotBeShownStays_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("editor");
    QTest::addColumn<QVariant>("valor");
    QTest::addColumn<QString>("teclas"); ///< that accept what opens as it is
    const auto fila = [](const char* nombre, int tipo, int editor, const QVariant& valor, const char* teclas) {
        QTest::newRow(nombre) << tipo << editor << valor << QString::fromLatin1(teclas);
    };
    QFont letra(QStringLiteral("Letra de otro ordenador"));
    letra.setPointSizeF(10.5);
    ZCIdentificadorRef ref;
    // Points to an object in a box that is not loaded, so the editor has no entry to show for it.
    ref.SetID(QStringLiteral("lejos.zca@OBJETO"));
    ZCStringsMapIdiomas textos(QStringLiteral("Nombre"));
    // A text in a language that the pop-up may have no row for; accepting must not drop it.
    textos.textos.insert(ZCStringsMapIdiomas::GetKeyLocale(QLocale(QLocale::Icelandic)), QStringLiteral("Nafn"));
    fila("a font", tdFont, teNormal, QVariant::fromValue(ZCFont(letra)), "F4 Down Down Return Return");
    fila("a colour of a palette", tdColor, teNormal,
         QVariant::fromValue(ZCColor(QStringLiteral("lejos.zca:verano"), QPalette::Button)), "F4 Return");
    fila("a platform", tdInt16, tePlataformas, 9999, "F4 Return");
    // The first text has a line break in it and the last is empty. Joined by lines and split
    // again, the three would come back as four.
    fila("texts of two lines", tdListaTextos, teNormal, QStringList{"a\nb", "c", ""}, "F4 Ctrl+Return");
    fila("a language", tdTextosIdiomas, teNormal, QVariant::fromValue(textos), "F4 Return");
    fila("a text of two lines", tdTexto, teNormal, QStringLiteral("a\nb"), "Return");
    fila("an entry of a list", tdInt8, teLista, 99, "F4 Return");
    fila("flags", tdUInt8, teBits, 0xFF, "F4 Return");
    // A third has more decimals than a cell shows, so storing the text on display instead of the
    // untouched value would change it.
    fila("many decimals", tdDouble, teNormal, 1 / 3., "Return");
    fila("an object", tdReferencia, teNormal, QVariant::fromValue(ref), "F4 Return");
    fila("a part", tdIdentificador, teNormal, QVariant::fromValue(ZCIdentificadorPrimario("NO_ESTA")), "F4 Return");
    fila("a port", tdTexto, teSeriePosix, QStringLiteral("/dev/ttyACM7,77,3,0,0,0,0,0"), "F4 Return");
    fila("a control", tdControl, teNormal, QStringLiteral("NO_ESTA"), "F4 Return");
    fila("a script", tdScript, teNormal, QStringLiteral("lejos.zca/guion.js"), "F4 Return");
}

void TestInspector::whatCannotBeShownStays()
{
    QFETCH(int, tipo);
    QFETCH(int, editor);
    QFETCH(QVariant, valor);
    QFETCH(QString, teclas);
    const QList<PropiedadDe> propiedades = GetPropiedades(m_objetos, false, tipo, editor);
    QVERIFY(!propiedades.isEmpty());
    const PropiedadDe& p = propiedades.first();
    m_modelo->setMapObjeto(p.objeto);
    // Set through the model and not by keyboard, as no editor would offer such a value.
    QVERIFY(m_modelo->setData(m_modelo->GetIndex(p.propiedad, 1), valor));
    QCoreApplication::processEvents(); // reloads the rows
    // Setting the value may itself be a step to undo. The count is taken after it, and accepting
    // the value unchanged must add none.
    const int pasos = m_ventana->GetUndoStack()->count();
    const ZCMapObjeto* principal = p.objeto->GetObjetoPrincipal();
    const QByteArray antes = Bytes(principal);
    QVERIFY(Edita(m_modelo->GetIndex(p.propiedad, 1)));
    Teclado teclado(teclas);
    QTRY_VERIFY_WITH_TIMEOUT(
        teclado.HaTerminado() && !QApplication::activePopupWidget() && !QApplication::activeModalWidget(), 60000);
    m_modelo->setMapObjeto(nullptr);
    QVERIFY(Bytes(principal) == antes);
    QCOMPARE(m_ventana->GetUndoStack()->count(), pasos);
}

using Lleva = std::function<void(ZCMapObjetoPropertyTreeView*, ZCMapObjetoPropertyModel*)>;
// Needed for a function object to travel through QVariant, on which the columns and QFETCH depend.
Q_DECLARE_METATYPE(Lleva)

/// Whatever takes the inspector elsewhere.
void TestInspector::whatIsTypedIsStored_data()
{
    QTest::addColumn<Lleva>("lleva");
    const auto fila = [](const char* nombre, Lleva lleva) { QTest::newRow(nombre) << lleva; };
    fila("another row", [](auto* vista, auto*) { QTest::keyClick(vista->focusWidget(), Qt::Key_Up); });
    fila("Tab", [](auto* vista, auto*) { QTest::keyClick(vista->focusWidget(), Qt::Key_Tab); });
    fila("nothing is shown", [](auto*, auto* modelo) { modelo->setMapObjeto(nullptr); });
    // The part is shown while the table's cell is still open, so the text has to reach the table
    // before the model changes over.
    fila("a part of the object",
         [](auto*, auto* modelo) { modelo->setMapObjeto(modelo->GetMapObjetoMostrado()->GetObjetoEn(moCampo, 0)); });
    fila("save", [](auto* vista, auto*) { GuardaLoTecleado(vista->window()); });
    fila("the folder is closed", [](auto* vista, auto*) { vista->collapse(vista->model()->index(0, 0)); });
    // Taking the focus away is what is tried here. The check inside leaves only this function when
    // it fails, and the failure is still recorded.
    fila("another window", [](auto*, auto*) {
        QLineEdit otra;
        otra.show();
        otra.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&otra));
        otra.setFocus();
    });
    fila("the panel is closed", [](auto* vista, auto*) {
        vista->hide();
        vista->show();
    });
    fila("a plural link appears", [](auto*, auto* modelo) { modelo->resetCarpetaHistoricos(); });
}

void TestInspector::whatIsTypedIsStored()
{
    QFETCH(Lleva, lleva);
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"));
    m_modelo->setMapObjeto(tabla);
    QWidget* foco = Edita(m_modelo->GetIndex(pcComentarios, 1));
    QVERIFY(foco);
    QTest::keyClicks(foco, QStringLiteral("Quien compra"));
    lleva(m_inspector, m_modelo);
    m_modelo->setMapObjeto(nullptr);
    // Searched for, not compared whole, so any comment that the sample already has there does not
    // matter.
    QVERIFY(tabla->GetComentarios().contains(QLatin1String("Quien compra")));
}

void TestInspector::whatIsTypedIsStoredBeforeAnotherObjectIsShown()
{
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"));
    m_modelo->setMapObjeto(tabla);
    QWidget* foco = Edita(m_modelo->GetIndex(pcComentarios, 1));
    QVERIFY(foco);
    QTest::keyClicks(foco, QStringLiteral("Quien compra"));
    // No step through null here: the text must go to CLIENTES, which is on its way out, and not to
    // FACTURAS, which is coming in.
    m_modelo->setMapObjeto(m_solucion.datos->GetObjeto(moTabla, QLatin1String("FACTURAS")));
    QVERIFY(tabla->GetComentarios().contains(QLatin1String("Quien compra")));
    // The same place is open in the other one.
    QVERIFY(m_inspector->isExpanded(m_visibles->index(0, 0)));
    // The view keeps its place by property and not by object, which lets people compare the same
    // value in several tables.
    QCOMPARE(m_inspector->currentIndex(), m_visibles->mapFromSource(m_modelo->GetIndex(pcComentarios, 1)));
}

/// Its cell is still open when somebody saves.
void TestInspector::whatIsTypedInThePopupIsStored()
{
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"));
    m_modelo->setMapObjeto(tabla);
    QWidget* foco = Edita(m_modelo->GetIndex(pcNombre, 1));
    QVERIFY(foco);
    QTest::keyClick(foco, Qt::Key_F4);
    QWidget* popup = QApplication::activePopupWidget();
    QVERIFY(popup);
    QCoreApplication::processEvents();
    QTest::keyClicks(popup->focusWidget(), QStringLiteral("Otras"));
    // This closes the pop-up and leaves the cell open, with the text not necessarily in the object
    // yet. GuardaLoTecleado has to carry it the rest of the way.
    QTest::mouseClick(popup, Qt::LeftButton, {}, QPoint(-20, -20));
    GuardaLoTecleado(m_ventana);
    QVERIFY(tabla->GetNombre().contains(QLatin1String("Otras")));
}

void TestInspector::aClickOpensTheRowThatWasKept_data()
{
    QTest::addColumn<bool>("doble");
    QTest::newRow("click") << false;
    QTest::newRow("double click") << true;
}

void TestInspector::aClickOpensTheRowThatWasKept()
{
    QFETCH(bool, doble);
    // Worked out at each use, because showing another object reloads the rows and an index kept
    // from before would be stale.
    const auto nombre = [this] { return m_visibles->mapFromSource(m_modelo->GetIndex(pcNombre, 0)); };
    m_modelo->setMapObjeto(m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES")));
    QVERIFY(Edita(m_modelo->GetIndex(pcNombre, 0)));
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("FACTURAS"));
    m_modelo->setMapObjeto(tabla);
    // The row is current already but has no editor open. A click on it does not change the current
    // index, so opening must not depend on such a change.
    QCOMPARE(m_inspector->currentIndex(), nombre());
    const QPoint donde = m_inspector->visualRect(nombre()).center();
    if (doble)
        QTest::mouseDClick(m_inspector->viewport(), Qt::LeftButton, Qt::NoModifier, donde);
    else
        QTest::mouseClick(m_inspector->viewport(), Qt::LeftButton, Qt::NoModifier, donde);
    QVERIFY(QApplication::focusWidget() != m_inspector);
    // The click fell on the first column, and the letters must still reach the value of that row.
    QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("Otras"));
    m_modelo->setMapObjeto(nullptr);
    QVERIFY(tabla->GetNombre().contains(QLatin1String("Otras")));
}

void TestInspector::aLockedBoxCanBeReadAlone()
{
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"));
    m_modelo->setMapObjeto(tabla);
    const QModelIndex comentarios = m_modelo->GetIndex(pcComentarios, 1);
    // Going by what follows, false makes the box read-only and true lets it be edited, the reverse
    // of what the name suggests.
    m_solucion.datos->SetBloqueada(false);
    // Still enabled, so the row can be selected and read, while opening the cell and setting data
    // are both refused.
    QVERIFY(m_modelo->flags(comentarios) & Qt::ItemIsEnabled);
    QVERIFY(!Edita(comentarios));
    QVERIFY(!m_modelo->setData(comentarios, QStringLiteral("no")));
    // Each row of all there is.
    m_solucion.aplicacion->SetBloqueada(false);
    for (const CaminoObjeto& camino : qAsConst(m_objetos)) {
        m_modelo->setMapObjeto(camino.GetObjeto());
        const QModelIndex propiedades = m_modelo->index(0, 0);
        for (int i = 0; i < m_modelo->rowCount(propiedades); ++i) {
            const QModelIndex celda = m_modelo->index(i, 1, propiedades);
            // The value is asked for only to see that reading works for every row of a read-only
            // box; the result itself is not compared.
            celda.data();
            QVERIFY(!(m_modelo->flags(celda) & Qt::ItemIsEditable));
        }
    }
    m_modelo->setMapObjeto(tabla);
    // Both boxes are made editable again, or the tests that come after could open nothing.
    m_solucion.aplicacion->SetBloqueada(true);
    m_solucion.datos->SetBloqueada(true);
    QVERIFY(Edita(m_modelo->GetIndex(pcComentarios, 1)));
}

void TestInspector::theObjectGoes()
{
    ZCMapObjeto* tabla = m_solucion.datos->NewObjeto(moTabla);
    ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
    m_modelo->setMapObjeto(tabla);
    // Row 0 is the folder of the properties and the kinds of parts follow it, so the kind with
    // index 0 is in row 1.
    const QModelIndex carpeta = m_modelo->index(tabla->GetIndexTipoSubObjeto(moCampo) + 1, 0);
    const int campos = m_modelo->rowCount(carpeta);
    tabla->DeleteObjeto(campo);
    QCOMPARE(m_modelo->rowCount(carpeta), campos - 1);
    m_solucion.datos->DeleteObjeto(tabla);
    // The model notices that the shown object is gone and empties itself; nobody has called
    // setMapObjeto.
    QCOMPARE(m_modelo->rowCount(), 0);
    QVERIFY(!m_modelo->GetMapObjetoMostrado());
}

void TestInspector::passwordsAreNotShown()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* instruccion = proceso->NewObjeto(moInstruccion);
    int n = 0;
    // Looks for the first command with a password among its parameters instead of naming one. The
    // break leaves only the inner loop, and the test of n ends the outer one.
    for (int comando = 0; comando < 400 && n == 0; ++comando)
        for (int i = 1; i <= 6; ++i)
            if (EsContrasenaParamInstruccion(EMIComandoInstruccion(comando), i)) {
                SetComandoInstruccion(instruccion, EMIComandoInstruccion(comando));
                n = i;
                break;
            }
    QVERIFY(n > 0);
    m_modelo->setMapObjeto(instruccion);
    // Parameters count from 1 and their properties lie side by side, so parameter 1 is
    // Instruccion_Parametro1 itself.
    const QModelIndex parametro = m_modelo->GetIndex(Instruccion_Parametro1 + n - 1, 1);
    // A text in quotes is the password itself and is hidden; its six letters become three
    // asterisks, which do not betray the length. A bare name such as CLAVE only says where the
    // password comes from, and stays readable.
    SetParamInstruccion(instruccion, n, QStringLiteral("\"sesamo\""));
    QCOMPARE(parametro.data().toString(), QStringLiteral("***"));
    SetParamInstruccion(instruccion, n, QStringLiteral("CLAVE"));
    QCOMPARE(parametro.data().toString(), QStringLiteral("CLAVE"));
    m_solucion.aplicacion->DeleteObjeto(proceso);
}

void TestInspector::theWheelScrolls()
{
    qApp->setStyle(new ZCEstilo);
    const PropiedadDe p = GetPropiedades(m_objetos, false, tdInt8, teLista).first();
    m_modelo->setMapObjeto(p.objeto);
    auto* combo = qobject_cast<QComboBox*>(Edita(m_modelo->GetIndex(p.propiedad, 1)));
    QVERIFY(combo);
    const int actual = combo->currentIndex();
    // Both directions are tried, because at either end of the list one of them could not move the
    // choice anyway.
    for (int giro : {120, -120}) {
        QWheelEvent rueda(QPointF(3, 3), combo->mapToGlobal(QPoint(3, 3)), QPoint(), QPoint(0, giro), Qt::NoButton,
                          Qt::NoModifier, Qt::NoScrollPhase, false);
        QApplication::sendEvent(combo, &rueda);
        QCOMPARE(combo->currentIndex(), actual);
    }
}

/// A form shows what was computed, and lets nobody write there when that becomes possible; or the day alone of a field
/// that gets an hour.
void TestInspector::whereAFieldStaysClosedIsTold()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1, this, SLOT(onMensaje(QString, int)));
    // The cases build on one another: each starts from the type that the one before gave the same
    // field. IMPORTE goes from computed to typed, which calls for a warning, and back to computed,
    // which does not.
    const struct
    {
        const char *tabla, *campo;
        EMITipoCampo tipo;
        const char* aviso;
    } casos[] = {{"LINEAS", "IMPORTE", tcFormulaAlfabetica, nullptr},
                 {"LINEAS", "IMPORTE", tcNumerico, "escribir en: Línea de factura."},
                 {"LINEAS", "IMPORTE", tcFormulaNumerica, nullptr},
                 {"MOVIMIENTOS", "FECHA", tcTiempo, "uno de los dos en: Movimiento de almacén."},
                 {"MOVIMIENTOS", "FECHA", tcFecha, nullptr},
                 {"AVISOS", "FECHA", tcTiempo, nullptr}}; // which nobody writes
    for (const auto& caso : casos) {
        m_mensajes.clear();
        m_modelo->setMapObjeto(
            m_solucion.datos->GetObjeto(moTabla, Id(caso.tabla))->GetObjeto(moCampo, Id(caso.campo)));
        // The change goes through the model, as it does when a user picks the type.
        QVERIFY(m_modelo->setData(m_modelo->GetIndex(Campo_Tipo, 1), int(caso.tipo)));
        QCOMPARE(m_mensajes.size(), caso.aviso ? 1 : 0);
        // The first message is read only where one is expected, and the count above has already
        // made sure that it is there.
        QVERIFY2(!caso.aviso || m_mensajes.first().contains(caso.aviso), qPrintable(m_mensajes.value(0)));
    }
}

/// A caption is written in one language, and colleagues may have another one.
void TestInspector::whatOthersGoOnReadingIsTold()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1, this, SLOT(onMensaje(QString, int)));
    ZCMapObjeto* accion = m_solucion.aplicacion->GetObjeto(moAction, Id("PEDIDOS"));
    // First with the sample's own texts, where the English caption goes on saying Orders and must
    // be mentioned. Then the caption is reduced to a single language, and there is nothing left to
    // tell.
    for (const bool soloUno : {false, true}) {
        m_mensajes.clear();
        if (soloUno)
            accion->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Pedidos")));
        m_modelo->setMapObjeto(accion);
        QWidget* foco = Edita(m_modelo->GetIndex(pcNombre, 1));
        QVERIFY(foco);
        QTest::keyClicks(foco, QStringLiteral("Trabajos"));
        QTest::keyClick(foco, Qt::Key_Return);
        QCOMPARE(accion->GetNombre(), QStringLiteral("Trabajos"));
        // The messages are joined before searching, so neither their number nor their order
        // matters.
        QCOMPARE(m_mensajes.join(QLatin1Char(' ')).contains(QStringLiteral("«Orders»")), !soloUno);
    }
}

/// Whoever corrected the town of a customer in an invoice would give it to somebody who lives there.
void TestInspector::whatALinkedRecordShowsIsToBeRead()
{
    ZCMapObjeto* control = m_solucion.aplicacion->GetObjeto(moFormulario, Id("FACTURA"))->NewObjeto(moControl);
    // The type is set before the contents, since the cases are about a control in which one can
    // write.
    SetTipoControl(control, ctEdicionAlfabetica);
    const struct
    {
        const char *contenido, *soloLectura;
    } casos[] = {{"#CLIENTE.NIF", ""}, {"#CLIENTE.NAME", ""}, {"#OBSERVACIONES", ""}, {"#CLIENTE.POBLACION", "1"}};
    m_modelo->setMapObjeto(control);
    const auto pon = [&](int propiedad, const char* texto) {
        return m_modelo->setData(m_modelo->GetIndex(propiedad, 1), QVariant::fromValue(Formula(texto)));
    };
    // Going by the expected values, only the customer's town closes the control; the customer's
    // NIF and NAME and the invoice's own remarks leave it open.
    for (const auto& caso : casos) {
        QVERIFY(pon(Control_Contenido, caso.contenido));
        QCOMPARE(GetSoloLecturaControl(control).GetTexto(), QString(caso.soloLectura));
    }
    // Once somebody has emptied the read-only formula by hand, giving the same contents again must
    // not bring the 1 back.
    QVERIFY(pon(Control_SoloLectura, "")); // somebody wants to choose by it
    QVERIFY(pon(Control_Contenido, "#CLIENTE.POBLACION"));
    QVERIFY(GetSoloLecturaControl(control).isEmpty());
}

// The macro supplies a main function with a QApplication, which widgets need. The moc output is
// included below it because a class with Q_OBJECT is defined in this source and not in a header.
QTEST_MAIN(TestInspector)
#include "tst_inspector.moc"
