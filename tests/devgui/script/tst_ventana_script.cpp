#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/EventoSlot.h"
#include "core/model/TextoBanco.h"
#include "core/script/SintaxisScript.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/script/ZCFoundInFilesModel.h"
#include "devgui/script/ZCFoundInMapObjetosModel.h"
#include "devgui/script/ZCPanelBuscar.h"
#include "devgui/web/ZCWebView.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/editors/EstadoCajas.h"

#include <Qsci/qsciscintilla.h>

#include <QAbstractButton>
#include <QAction>
#include <QCheckBox>
#include <QComboBox>
#include <QContextMenuEvent>
#include <QLabel>
#include <QLineEdit>
#include <QMenu>
#include <QRandomGenerator>
#include <QScriptEngine>
#include <QTreeView>
#include <QUndoStack>
#include <QVBoxLayout>
#include <QtTest>

/// The window in which scripts are written, and where its text is kept.
class tst_ventana_script : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();

    void theSampleIsOnlyLookedAt();
    void lookingChangesNothing_data();
    void lookingChangesNothing();
    void pagesAreWrittenUnlessAServerFillsThemIn();
    void theMenuOfAPageIsSpanish();
    void theWindowGoesWhileItAsks();
    void twoWindowsOnOneFile();
    void withoutTheLock();
    void hitsAreSelectedWhole();
    void hitsInListsOfFormulas();
    void onePanelForAllSearches();
    void returnBehindAWord();
    void typingIntoAHandlerOutlivesAnUndo();
    void theMarkStandsWhereTheErrorIs_data();
    void theMarkStandsWhereTheErrorIs();
    void damagedScripts_data();
    void damagedScripts();

private:
    ZCBankFile* NuevoFichero(const QString& nombre, const QByteArray& contenido) const
    {
        ZCBankFile* fichero = m_caja->GetBank().NewItemFile(nombre);
        fichero->SetContenido(contenido);
        return fichero;
    }
    ZCMapObjeto* NuevoEvento(const QString& script) const
    {
        ZCMapObjeto* evento = m_caja->GetObjeto(moFormulario, QLatin1String("ARTICULO"))->NewObjeto(moEventoSlot);
        SetLenguajeEventoSlot(evento, 1);
        SetFileScriptEventoSlot(evento, script);
        return evento;
    }

    ZCMapCaja* m_caja = nullptr;
    ZCMainWindow* m_ventana = nullptr;
};

void tst_ventana_script::initTestCase()
{
    m_caja = CreaSolucion().aplicacion;
    GetEstibador()->SetModoEdicion(true);
    m_ventana = new ZCMainWindow(QStringLiteral("tst_ventana_script"));
}

/// All files and handlers in JavaScript that the sample has, walked through by keys
void tst_ventana_script::theSampleIsOnlyLookedAt()
{
    const auto banco = [this] {
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        m_caja->GetBank().SaveBinary(s);
        return datos;
    };
    NuevoEvento(QString::fromUtf8("\uFEFF// a\u00A0b\u2028\r\nvar \u00F1 = 'sin cerrar;\r\n"));
    m_caja->GetBank().sort(); // as a panel does that shows it
    const QByteArray ficheros = banco();
    const auto objetos = GetEstadoCajas({m_caja});
    m_caja->SetUnModified();
    int vistos = 0;
    const auto mira = [&](ZCEditScript&& ventana) {
        ventana.resize(700, 400);
        ventana.show();
        QCoreApplication::processEvents();
        if (!ventana.GetEditor())
            return;
        for (int tecla : {Qt::Key_Down, Qt::Key_End, Qt::Key_PageDown, Qt::Key_Left, Qt::Key_Up})
            QTest::keyClick(ventana.GetEditor(), Qt::Key(tecla));
        QTest::keyClick(ventana.GetEditor(), Qt::Key_A, Qt::ControlModifier);
        ventana.onCheckSyntaxJS();
        ventana.SetPos(2, 1, 3);
        QCoreApplication::processEvents();
        ++vistos;
    };
    QList<ZCBankDir*> carpetas{&m_caja->GetBank()};
    while (!carpetas.isEmpty())
        for (ZCBankItem* item : carpetas.takeFirst()->GetItems())
            if (item->EsCarpeta())
                carpetas.append(static_cast<ZCBankDir*>(item));
            else
                mira(ZCEditScript(m_caja, static_cast<ZCBankFile*>(item), nullptr));
    for (EMITipoMapObjeto kind : m_caja->GetTiposSubcajas())
        for (const ZCMapObjeto* objeto : *m_caja->GetSubcaja(kind))
            if (const ZCSubcaja* eventos = objeto->GetSubcaja(moEventoSlot))
                for (ZCMapObjeto* evento : *eventos)
                    if (GetLenguajeEventoSlot(evento) == 1)
                        mira(ZCEditScript(evento, nullptr));
    QVERIFY(vistos > 4);
    QVERIFY(!m_caja->IsModified());
    QCOMPARE(m_ventana->GetUndoStack()->count(), 0);
    QCOMPARE(banco(), ficheros);
    QCOMPARE(GetCambiados(objetos, GetEstadoCajas({m_caja})), QString());
}

void tst_ventana_script::lookingChangesNothing_data()
{
    QTest::addColumn<QString>("nombre");
    QTest::addColumn<QByteArray>("contenido");
    QTest::addColumn<bool>("esTexto");
    QTest::newRow("plain") << "a.js" << QByteArray("var a = 1;\n") << true;
    QTest::newRow("byte-order mark") << "b.css"
                                     << QByteArray("\xEF\xBB\xBF"
                                                   "a{}")
                                     << true;
    QTest::newRow("CR+LF") << "c.html" << QByteArray("<p>a</p>\r\n<script>document.write('x')</script>\r\n") << true;
    QTest::newRow("no-break space") << "d.txt"
                                    << QByteArray("a\xC2\xA0"
                                                  "b\xE2\x80\xA8"
                                                  "c")
                                    << true;
    QTest::newRow("no text") << "e.js"
                             << QByteArray("a\xFF\xFE"
                                           "b")
                             << false;
    QTest::newRow("a NUL") << "f.js" << QByteArray("a\0b", 3) << false;
    QTest::newRow("empty") << "g.qml" << QByteArray() << true;
}

void tst_ventana_script::lookingChangesNothing()
{
    QFETCH(QString, nombre);
    QFETCH(QByteArray, contenido);
    QFETCH(bool, esTexto);
    ZCBankFile* fichero = NuevoFichero(nombre, contenido);
    m_caja->SetUnModified();
    {
        ZCEditScript ventana(m_caja, fichero, nullptr);
        ventana.show();
        QCoreApplication::processEvents();
        QCOMPARE(ventana.GetEditor()->isReadOnly(), !esTexto);
        ventana.GetEditor()->selectAll();
        QTest::keyClick(ventana.GetEditor(), Qt::Key_Down);
        ventana.reload();
        QCoreApplication::processEvents();
        QVERIFY(!m_caja->IsModified());
        QCOMPARE(fichero->GetContenido(), contenido);

        // One key changes what it changes, and nothing else.
        ventana.GetEditor()->setCursorPosition(0, 0);
        QTest::keyClick(ventana.GetEditor(), 'x');
        const int marca = contenido.startsWith("\xEF\xBB\xBF") ? 3 : 0;
        QCOMPARE(fichero->GetContenido(), esTexto ? QByteArray(contenido).insert(marca, 'x') : contenido);
    }
    m_caja->GetBank().DeleteItem(unsigned(m_caja->GetBank().GetIndexItem(fichero)));
}

void tst_ventana_script::pagesAreWrittenUnlessAServerFillsThemIn()
{
    for (const QByteArray& html : {QByteArray("<p>a</p>"), QByteArray("<p><?php echo 1 ?>a</p>")}) {
        ZCBankFile* fichero = NuevoFichero(QStringLiteral("pagina.html"), html);
        {
            ZCEditScript ventana(m_caja, fichero, nullptr);
            ventana.show();
            QVERIFY(QTest::qWaitForWindowActive(&ventana));
            QWidget* pagina = ventana.findChild<ZCWebView*>()->GetWebView();
            QTest::mouseClick(pagina, Qt::LeftButton, {}, QPoint(12, 24));
            QTest::keyClick(pagina, 'x');
            const bool cambia = !html.contains("<?");
            QCOMPARE(fichero->GetContenido() != html, cambia);
            QCOMPARE(fichero->GetContenido().contains('x'), cambia);
        }
        m_caja->GetBank().DeleteItem(unsigned(m_caja->GetBank().GetIndexItem(fichero)));
    }
}

/// The engine's own texts are English.
void tst_ventana_script::theMenuOfAPageIsSpanish()
{
    ZCBankFile* fichero = NuevoFichero(QStringLiteral("menu.html"), "<p>a</p>");
    {
        ZCEditScript ventana(m_caja, fichero, nullptr);
        ventana.show();
        QVERIFY(QTest::qWaitForWindowActive(&ventana));
        QWidget* pagina = ventana.findChild<ZCWebView*>()->GetWebView();
        QTest::mouseClick(pagina, Qt::LeftButton, {}, QPoint(12, 24));
        QStringList textos;
        QTimer::singleShot(100, this, [&] {
            auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
            QList<QAction*> acciones = menu ? menu->actions() : QList<QAction*>();
            while (!acciones.isEmpty()) {
                const QAction* accion = acciones.takeFirst();
                textos += accion->text();
                if (accion->menu())
                    acciones += accion->menu()->actions();
            }
            if (menu)
                menu->close();
        });
        QContextMenuEvent suceso(QContextMenuEvent::Mouse, QPoint(12, 24), pagina->mapToGlobal(QPoint(12, 24)));
        QApplication::sendEvent(pagina, &suceso);
        QVERIFY(textos.contains(QStringLiteral("Tipo de letra")));
        for (const char* ingles : {"Fonts", "Direction", "Text Direction", "Bold", "Default", "Paste", "Outline"})
            QVERIFY2(!textos.contains(QLatin1String(ingles)), ingles);
    }
    m_caja->GetBank().DeleteItem(unsigned(m_caja->GetBank().GetIndexItem(fichero)));
}

void tst_ventana_script::theWindowGoesWhileItAsks()
{
    ZCBankFile* fichero = NuevoFichero(QStringLiteral("vase.js"), "a");
    for (const auto pregunta :
         {&ZCEditScript::onImportJS, &ZCEditScript::onAsistenteTablas, &ZCEditScript::onIdRefObjeto}) {
        const QPointer<ZCEditScript> ventana(new ZCEditScript(m_caja, fichero, nullptr));
        ventana->show();
        bool preguntaba = false;
        QTimer::singleShot(100, this, [&] {
            preguntaba = QApplication::activeModalWidget();
            delete ventana; // as its project does when it closes
        });
        (ventana->*pregunta)();
        QVERIFY(preguntaba);
        QVERIFY(!ventana);
    }
    QCOMPARE(fichero->GetContenido(), QByteArray("a"));
    m_caja->GetBank().DeleteItem(unsigned(m_caja->GetBank().GetIndexItem(fichero)));
}

void tst_ventana_script::twoWindowsOnOneFile()
{
    ZCBankFile* fichero = NuevoFichero(QStringLiteral("dos.js"), "uno\ndos\n");
    ZCEditScript una(m_caja, fichero, nullptr), otra(m_caja, fichero, nullptr);
    otra.GetEditor()->setCursorPosition(1, 2);
    una.GetEditor()->setCursorPosition(0, 3);
    QTest::keyClicks(una.GetEditor(), ";");
    QCOMPARE(otra.GetEditor()->text(), QStringLiteral("uno;\ndos\n"));
    int linea = 0, columna = 0;
    otra.GetEditor()->getCursorPosition(&linea, &columna);
    QCOMPARE(linea * 10 + columna, 12); // it stays
    QTest::keyClicks(otra.GetEditor(), "x");
    QCOMPARE(fichero->GetContenido(), QByteArray("uno;\ndoxs\n"));
    m_caja->GetBank().DeleteItem(unsigned(m_caja->GetBank().GetIndexItem(fichero)));
    QCoreApplication::processEvents();
    QVERIFY(una.GetEditor()->isReadOnly());
    QCOMPARE(una.GetEditor()->text(), QStringLiteral("uno;\ndoxs\n")); // to be copied
}

void tst_ventana_script::withoutTheLock()
{
    ZCBankFile* fichero = NuevoFichero(QStringLiteral("ajeno.js"), "a");
    ZCEditScript ventana(m_caja, fichero, nullptr);
    m_caja->SetUnModified();
    m_caja->SetBloqueada(false);
    emit GetEstibador()->signalCajaModified(m_caja);
    QVERIFY(ventana.GetEditor()->isReadOnly());
    ventana.GetEditor()->insertAt(QStringLiteral("x"), 0, 0); // a way past that
    QCoreApplication::processEvents();
    QCOMPARE(ventana.GetEditor()->text(), QStringLiteral("a"));
    QCOMPARE(fichero->GetContenido(), QByteArray("a"));
    m_caja->SetBloqueada(true);
    emit GetEstibador()->signalCajaModified(m_caja);
    QVERIFY(!ventana.GetEditor()->isReadOnly());
}

void tst_ventana_script::hitsAreSelectedWhole()
{
    ZCBankFile* fichero =
        NuevoFichero(QStringLiteral("hallado.js"), QStringLiteral("// ñandú 😀 año\nvar año = 'ñ'; // año").toUtf8());
    ZCFoundInFilesModel modelo;
    modelo.SetCaja(m_caja);
    QVERIFY(modelo.BuscarEnContenidoFiles(QStringLiteral("año"), Qt::CaseSensitive, false));
    QCOMPARE(modelo.GetNumeroLugares(), 3);
    ZCEditScript ventana(m_caja, fichero, nullptr);
    const ZCFoundInFile* hallado = modelo.getFoundInFile(modelo.index(0, 0));
    for (int i = 0; i < 3; ++i) {
        ventana.SetPos(hallado->lineas.at(i), hallado->columnas.at(i), 3);
        QCOMPARE(ventana.GetEditor()->selectedText(), QStringLiteral("año"));
    }
    QVERIFY(modelo.ReemplazarEnContenidoFiles(QStringLiteral("año"), Qt::CaseSensitive, QStringLiteral("mes")));
    QCOMPARE(ventana.GetEditor()->text(), QStringLiteral("// ñandú 😀 mes\nvar mes = 'ñ'; // mes"));
}

void tst_ventana_script::hitsInListsOfFormulas()
{
    ZCMapObjeto* busqueda = m_caja->NewObjeto(moBusqueda);
    SetFormulasLimiteInicialComponenteBusqueda(
        busqueda->NewObjeto(moComponenteBusqueda),
        {ZCFormula(QStringLiteral("1+1")), ZCFormula(QStringLiteral("hallada(2)"))});
    ZCFoundInMapObjetosModel modelo;
    modelo.SetCaja(m_caja);
    QVERIFY(modelo.Buscar(nullptr, false, QStringLiteral("hallada"), Qt::CaseSensitive));
    const QModelIndex objeto = modelo.index(0, 0);
    QCOMPARE(modelo.index(0, 0, objeto).data().toString(), QStringLiteral("Límite inicial"));
    QCOMPARE(modelo.index(0, 1, objeto).data().toString(), QStringLiteral("...hallada(2)..."));
    m_caja->DeleteObjeto(busqueda);
}

/// Ctrl+F, F3 and Shift+F3 call it like this.
void tst_ventana_script::onePanelForAllSearches()
{
    ZCBankFile* fichero = NuevoFichero(QStringLiteral("buscado.js"), "var Bolsa;\nbolsa = Bolsa;\nvar otra;\n");
    QWidget ventana;
    auto* caja = new QVBoxLayout(&ventana);
    auto* script = new ZCEditScript(m_caja, fichero, nullptr);
    auto* panel = new ZCPanelBuscar;
    caja->addWidget(script);
    caja->addWidget(panel);
    ventana.show();
    ventana.activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&ventana, 60000));
    QsciScintilla* editor = script->GetEditor();
    editor->setFocus();
    panel->SetCaja(m_caja);
    panel->SetEditor(script);
    const auto lugar = [editor] {
        int linea = 0, columna = 0, hastaLinea = 0, hastaColumna = 0;
        editor->getSelection(&linea, &columna, &hastaLinea, &hastaColumna);
        return 10 * linea + columna;
    };

    editor->setSelection(0, 4, 0, 9);
    panel->Abre();
    auto* texto = panel->findChild<QLineEdit*>();
    QTRY_VERIFY_WITH_TIMEOUT(texto->hasFocus(), 60000);
    QCOMPARE(texto->text(), QStringLiteral("Bolsa"));
    QTest::keyClick(texto, Qt::Key_Return);
    QCOMPARE(lugar(), 10);
    panel->Siguiente();
    QCOMPARE(lugar(), 18);
    panel->Anterior();
    QCOMPARE(lugar(), 10);
    panel->findChild<QCheckBox*>()->click(); // only with a capital from here on
    QTest::keyClick(texto, Qt::Key_Return);
    QCOMPARE(lugar(), 18);
    panel->Siguiente();
    QCOMPARE(lugar(), 4);
    texto->setText(QStringLiteral("otra"));
    panel->Anterior(); // not the old text
    QCOMPARE(lugar(), 24);
    // What is not there is told, and found once it is.
    texto->setText(QStringLiteral("suya"));
    QTest::keyClick(texto, Qt::Key_Return);
    const auto* resultado = panel->findChild<QLabel*>();
    QCOMPARE(resultado->text(), QStringLiteral("No se ha encontrado."));
    editor->insertAt(QStringLiteral("suya"), 3, 0);
    QTest::keyClick(texto, Qt::Key_Return);
    QCOMPARE(lugar(), 30);
    QCOMPARE(resultado->text(), QString());
    editor->replaceSelectedText(QString());
    QTest::keyClick(texto, Qt::Key_Escape);
    QTRY_VERIFY_WITH_TIMEOUT(editor->hasFocus(), 60000);

    // In all scripts one goes from place to place, round and round.
    panel->findChild<QComboBox*>()->setCurrentIndex(ZCPanelBuscar::enScripts);
    texto->setText(QStringLiteral("Bolsa"));
    QTest::keyClick(texto, Qt::Key_Return);
    QStringList lugares;
    connect(panel, &ZCPanelBuscar::lugarEnFichero, this, [&](const QString&, int linea, int columna, int longitud) {
        lugares += QStringLiteral("%1,%2,%3").arg(linea).arg(columna).arg(longitud);
    });
    for (int i = 0; i < 3; ++i)
        panel->Siguiente();
    panel->Anterior();
    QCOMPARE(lugares, (QStringList{"1,5,5", "2,9,5", "1,5,5", "2,9,5"}));

    // Changed one by one they are all met, and what has been written over one is not taken for it.
    connect(panel, &ZCPanelBuscar::lugarEnFichero, script,
            [=](const QString&, int linea, int columna, int longitud) { script->SetPos(linea, columna, longitud); });
    panel->findChild<QCheckBox*>()->click();
    QTest::keyClick(texto, Qt::Key_Return);
    editor->insertAt(QStringLiteral("bolsas;\n"), 0, 0);
    for (int i = 0; i < 3; ++i) {
        panel->Siguiente();
        editor->replaceSelectedText(QStringLiteral("saco"));
    }
    panel->Siguiente();
    QCOMPARE(editor->selectedText(), QString());
    QCOMPARE(QString::fromUtf8(fichero->GetContenido()),
             QStringLiteral("bolsas;\nvar saco;\nsaco = saco;\nvar otra;\n"));

    // All at once: what differs in capitals is another name. One sees the places while being asked.
    editor->setText(QStringLiteral("comun/sacos.js SACO"));
    texto->setText(QStringLiteral("SACO"));
    bool aLaVista = false;
    QTimer::singleShot(0, panel, [&] {
        const auto* arbol = panel->findChild<QTreeView*>();
        aLaVista = arbol->isExpanded(arbol->model()->index(0, 0));
        QTest::keyClick(QApplication::activeModalWidget(), Qt::Key_Return);
    });
    auto* nuevo = panel->findChildren<QLineEdit*>().at(1);
    nuevo->setText(QStringLiteral("BOLSA"));
    QTest::keyClick(nuevo, Qt::Key_Return);
    QVERIFY(aLaVista);
    QCOMPARE(editor->text(), QStringLiteral("comun/sacos.js BOLSA"));

    // Qt loses the animation of a button that goes while it appears.
    const auto* borrar = texto->findChild<QAbstractButton*>();
    QTRY_COMPARE_WITH_TIMEOUT(borrar->property("opacity").toReal(), 1.0, 60000);
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

/// Only Return that takes nothing from the list of words begins a line.
void tst_ventana_script::returnBehindAWord()
{
    ZCEditScript ventana(m_caja, NuevoFichero(QStringLiteral("lineas.qml"), "id: lista\nid: listados\n"), nullptr);
    ventana.show();
    QVERIFY(QTest::qWaitForWindowExposed(&ventana, 60000));
    QsciScintilla* editor = ventana.GetEditor();
    editor->setCursorPosition(2, 0);
    for (const char* palabra : {"lista", "listad"}) {
        QTest::keyClicks(editor, palabra);
        QVERIFY(editor->isListActive());
        QTest::keyClick(editor, Qt::Key_Return);
    }
    QCOMPARE(editor->text(), QStringLiteral("id: lista\nid: listados\nlista\nlistados"));
}

void tst_ventana_script::typingIntoAHandlerOutlivesAnUndo()
{
    ZCMapObjeto* evento = NuevoEvento(QStringLiteral("a;"));
    ZCMapObjeto* formulario = evento->GetObjetoPrincipal();
    QUndoStack* pila = m_ventana->GetUndoStack();
    pila->clear();
    {
        const PasoEdicion paso(pila, formulario, ZCUndoCommandMO::cambioModificar);
        formulario->SetComentarios(QStringLiteral("otro"));
    }
    ZCEditScript ventana(evento, nullptr);
    QTest::keyClicks(ventana.GetEditor(), "bc");
    QCOMPARE(GetFileScriptEventoSlot(evento), QStringLiteral("bca;"));
    QCOMPARE(pila->count(), 1); // the visit goes on
    pila->undo();
    QVERIFY(formulario->GetComentarios() != QStringLiteral("otro"));
    QCoreApplication::processEvents();
    QVERIFY(ventana.GetEvento());
    QCOMPARE(GetFileScriptEventoSlot(ventana.GetEvento()), QStringLiteral("bca;"));
    QCOMPARE(ventana.GetEditor()->text(), QStringLiteral("bca;"));
    QVERIFY(!pila->canUndo());
    QFocusEvent deja(QEvent::FocusOut); // ends the visit, which is a step of its own window
    QCoreApplication::sendEvent(ventana.GetEditor(), &deja);
    ventana.GetUndoStack()->undo();
    QCoreApplication::processEvents();
    QCOMPARE(ventana.GetEditor()->text(), QStringLiteral("a;"));
}

void tst_ventana_script::theMarkStandsWhereTheErrorIs_data()
{
    QTest::addColumn<QString>("script");
    QTest::addColumn<int>("linea"); // -1: none
    QTest::newRow("correct") << "var año = 1;" << -1;
    QTest::newRow("unfinished") << "if (1) {" << -1;
    QTest::newRow("third line") << "var a;\n\nvar b = ;\n" << 2;
    QTest::newRow("below an include") << "#include \"%1/bueno.js\"\nvar b = ;\n" << 1;
    QTest::newRow("below one of this project") << "#include \"(CurrentProject)/bueno.js\"\nvar b = ;\n" << 1;
    QTest::newRow("in one of this project") << "#include \"(CurrentProject)/malo.js\"\nvar a;\n" << 0;
    QTest::newRow("in an include") << "// x\n#include \"%1/bueno.js\"\n#include \"%1/malo.js\"\nvar a;\n" << 2;
}

void tst_ventana_script::theMarkStandsWhereTheErrorIs()
{
    QFETCH(QString, script);
    QFETCH(int, linea);
    if (!m_caja->GetBank().GetItem(QStringLiteral("malo.js"))) {
        NuevoFichero(QStringLiteral("bueno.js"), "var x;\nvar y;\nvar z;");
        NuevoFichero(QStringLiteral("malo.js"), "var x;\nvar y = ;\n");
    }
    ZCBankFile* fichero = NuevoFichero(QStringLiteral("mirado.js"),
                                       script.replace(QLatin1String("%1"), m_caja->GetIdentificador()).toUtf8());
    ZCEditScript ventana(m_caja, fichero, nullptr);
    ventana.onCheckSyntaxJS();
    for (int i = 0; i < ventana.GetEditor()->lines(); ++i)
        QCOMPARE(!ventana.GetEditor()->annotation(i).isEmpty(), i == linea);
    int cursor = 0, columna = 0;
    ventana.GetEditor()->getCursorPosition(&cursor, &columna);
    QCOMPARE(cursor, qMax(0, linea));
    if (linea < 0)
        return;
    const QString marca = ventana.GetEditor()->annotation(linea);
    QCOMPARE(marca.contains(QStringLiteral("malo.js, línea 2")), script.contains(QLatin1String("malo.js")));
    // Another line does not mend it.
    ventana.GetEditor()->setCursorPosition(linea + 1, 0);
    ventana.GetEditor()->insert(QStringLiteral(" "));
    QCOMPARE(ventana.GetEditor()->annotation(linea), marca);
    ventana.GetEditor()->setCursorPosition(linea, 0);
    ventana.GetEditor()->insert(QStringLiteral(" "));
    QVERIFY(ventana.GetEditor()->annotation(linea).isEmpty());
}

void tst_ventana_script::damagedScripts_data()
{
    QTest::addColumn<bool>("incluido");
    QTest::newRow("by themselves") << false;
    QTest::newRow("included") << true;
}

/// The check and the engine that runs scripts are of one mind, and the mark stands where the engine found the error, or
/// on the directive that has brought it.
void tst_ventana_script::damagedScripts()
{
    QFETCH(bool, incluido);
    QByteArray entero;
    const QString bueno = QString::fromUtf8(GetEstibador()->GetFileScriptConIncludesResueltos(
        m_caja->GetIdentificador() + QStringLiteral("/scripts/clasifica.js"), entero));
    const QString piezas = QStringLiteral("(){}[];,.+=\"'/*\\\n 1añ");
    const QByteArray antes = incluido ? "// a\n" : "", despues = incluido ? "var b;\n" : "";
    ZCBankFile* danado = NuevoFichero(incluido ? QStringLiteral("danado.js") : QStringLiteral("solo.js"), "");
    ZCBankFile* mirado = danado;
    if (incluido)
        mirado = NuevoFichero(QStringLiteral("incluye.js"),
                              antes + "#include \"" + danado->GetFullPath().toUtf8() + "\"\n" + despues);
    ZCEditScript ventana(m_caja, mirado, nullptr);
    QRandomGenerator azar(7);
    QScriptEngine motor;
    int errores = 0;
    const int cuantos = EsPruebaLarga() ? 5000 : 150;
    for (int i = 0; i < cuantos; ++i) {
        QString script = bueno;
        for (int j = int(azar.bounded(3)); j >= 0; --j)
            script.replace(int(azar.bounded(script.size())), int(azar.bounded(3)),
                           piezas.at(int(azar.bounded(piezas.size()))));
        if (!script.endsWith(QLatin1Char('\n')))
            script += QLatin1Char('\n');
        CambiaTexto(*danado, script.toUtf8());
        motor.evaluate(QLatin1String("(function(){throw 1})();") + QString::fromUtf8(antes) + script +
                       QString::fromUtf8(despues));
        const bool mal = motor.uncaughtException().toString().contains(QLatin1String("Parse error"));
        errores += mal;
        ventana.onCheckSyntaxJS();
        const SintaxisScript sintaxis = CompruebaSintaxis(QString::fromUtf8(antes + script.toUtf8() + despues));
        QVERIFY2((sintaxis.estado == SintaxisScript::correcto) != mal, qPrintable(script));
        int marca = -1;
        for (int linea = 0; linea < ventana.GetEditor()->lines(); ++linea)
            if (!ventana.GetEditor()->annotation(linea).isEmpty())
                marca = linea;
        int donde = sintaxis.estado == SintaxisScript::error ? motor.uncaughtExceptionLineNumber() - 1 : -1;
        if (incluido && donde > 0) // all of the file is one line here
            donde = qMax(1, donde - script.count(QLatin1Char('\n')) + 1);
        if (marca != donde)
            QFAIL(qPrintable(QStringLiteral("%1, not %2: %3").arg(marca).arg(donde).arg(script)));
    }
    QVERIFY(errores > cuantos / 10 && errores < cuantos);
}

QTEST_MAIN(tst_ventana_script)
#include "tst_ventana_script.moc"
