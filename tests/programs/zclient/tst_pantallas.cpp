/*
 * Opens the forms of the sample solution in the main window and in dialogs, resizes them to
 * several screens and measures what can be seen, reached and typed. initTestCase builds
 * application, server, session and window one upon the other; the tests share them and
 * cleanupTestCase takes them down in reverse. ConLaFichaMasLarga chooses the data for a form, and
 * Faltas lists what is wrong with its layout. The remaining tests cover the keyboard, amounts, the
 * mouse wheel and window sizes. The last one starts this program again on a small virtual screen
 * when there is no real one.
 */
#include "basegui/app/ZCSettingsMainWindow.h"
#include "basegui/editors/ZCCampoTecleado.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/AreaFormulario.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Formulario.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/widgets/PaletaOscura.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/basegui/RuedaDelRaton.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/programs/Escritorio.h"
#include "tests/programs/zclient/Paseo.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QScreen>
#include <QScrollBar>
#include <QTableView>
#include <QtTest>

/// Every form of the sample solution on every screen, from a small window to a large desktop: all of it can be reached,
/// nothing lies over anything else, and nothing is cut where there is room. With FOTOS, a folder, there are pictures.
class tst_pantallas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void formulario_data();
    void formulario();
    void theKeyboardLeadsToEachButton_data();
    void theKeyboardLeadsToEachButton();
    void amountsHaveSeparators();
    void theWheelChangesNoValue_data();
    void theWheelChangesNoValue();
    void nothingMakesTheWindowLarger();
    void nothingOpensLargerThanTheScreen();

private:
    // The caller gets a bare pointer and passes it straight on to a view or a dialog.
    ZCProcesador* ConLaFichaMasLarga(const ZCMapObjeto* formulario) const;
    QStringList Faltas(const AreaFormulario* area, bool enGrande) const;

    // Declared first and so destroyed last, after everything that might still use the display.
    Escritorio m_portatil;
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
};

void tst_pantallas::initTestCase()
{
    // The virtual screen is needed, and started, just on the offscreen platform. A QSKIP here
    // skips all the tests.
    if (QGuiApplication::platformName() == "offscreen" && !m_portatil.Empieza("1024x560x24"))
        QSKIP("needs Xvfb and xdotool");
    m_aplicacion = std::make_unique<ZCClientApplication>();
    // Fixed, so that amounts are written as in "1.083,70" whatever the locale of the machine.
    m_aplicacion->SetCurrentLocale(QLocale("es_ES"), false);
    QApplication::setFont(QFont("Sans Serif", 10)); // as desktops have it
    if (qEnvironmentVariableIntValue("OSCURO"))
        QApplication::setPalette(PaletaOscura());
    m_ribera = std::make_unique<ClienteRibera>();
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->show();
}

void tst_pantallas::cleanupTestCase()
{
    // Window before session, session before server, application last: each uses what is released
    // after it.
    m_ventana.reset();
    m_cliente.reset();
    m_ribera.reset();
    m_aplicacion.reset();
}

void tst_pantallas::formulario_data()
{
    QTest::addColumn<QByteArray>("id");
    QTest::addColumn<QString>("idioma");
    // Qt calls this after initTestCase, so the solution is already loaded. Each form gives one row
    // per language, with a name such as "FACTURA en_US".
    const ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    for (const char* idioma : {"es_ES", "en_US"})
        for (const ZCMapObjeto* formulario : *caja->GetSubcaja(moFormulario)) {
            const QByteArray id = formulario->GetIdentificador().GetID();
            QTest::newRow((id + ' ' + idioma).constData()) << id << QString(idioma);
        }
}

/// Of the first records, the one with most to read.
ZCProcesador* tst_pantallas::ConLaFichaMasLarga(const ZCMapObjeto* formulario) const
{
    // A form without a table has no record to look for and gets a processor without one.
    const ZCMapObjeto* tabla = GetTablaAsociada(formulario);
    if (!tabla)
        return new ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), formulario);
    std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla->GetIdentificador().GetID().constData());
    zdir mejor = 0;
    // Starts at -1 so that a record whose texts are all empty, with 0 letters, still beats having
    // none. Among equals the first one stays.
    int letras = -1;
    constexpr zdir cuantas = 40;
    for (zdir n = 1; n <= cuantas; ++n) {
        if (!ficha->Leer(n))
            continue;
        const ZCDisenoTabla& diseno = ficha->GetRegistro()->GetDiseno();
        int suyas = 0;
        QString texto;
        for (int i = 0; i < diseno.NumeroCampos(); ++i) {
            // Only text that can be read counts; numbers and fields that are not legible add
            // nothing.
            if (!diseno.GetCampo(i).EsAlfabetico() || !diseno.GetCampo(i).legible)
                continue;
            ficha->GetRegistro()->GetCampo(i, texto);
            suyas += texto.size();
        }
        if (suyas > letras) {
            letras = suyas;
            mejor = n;
        }
    }
    // ficha holds whatever it read last, so the best one has to be read again. With 30, 55 and 20
    // letters in records 1 to 3, mejor is 2 while ficha still stands further on. If no record was
    // found, the form is shown with initial contents.
    if (!mejor || !ficha->Leer(mejor))
        ficha->InitContenidos();
    auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
    procesador->InitObjetoMain(formulario);
    return procesador;
}

/// How much wider a control should be to show its text; 0 when it does.
static int Cortado(const QWidget* control)
{
    const auto largo = [control](const QString& texto) { return control->fontMetrics().horizontalAdvance(texto); };
    int pide = 0;
    // A label that wraps can go on in another line and so never counts as cut. Kinds of control
    // not named here ask for 0.
    if (const auto* nombre = qobject_cast<const QLabel*>(control))
        pide = nombre->wordWrap() ? 0 : largo(nombre->text());
    else if (const auto* boton = qobject_cast<const QAbstractButton*>(control))
        pide = boton->text().isEmpty()
                   ? 0
                   : largo(boton->text().remove('&')) + (boton->icon().isNull() ? 12 : 16 + boton->iconSize().width());
    else if (const auto* linea = qobject_cast<const QLineEdit*>(control))
        pide = largo(linea->text()) + 6;
    else if (const auto* lista = qobject_cast<const QComboBox*>(control))
        pide = largo(lista->currentText()) + 30;
    // The numbers added above are room for borders, icon and arrow. A button without icon whose
    // text is 50 wide asks for 62: at a width of 60 the result is 2, at 80 it is 0. The '&' is
    // taken out first because it marks the shortcut and is not drawn.
    return qMax(0, pide - control->width());
}

// Gives one text per fault, and an empty list when the form is in order. enGrande adds the checks
// on contents, which are fair only where there is room.
QStringList tst_pantallas::Faltas(const AreaFormulario* area, bool enGrande) const
{
    QStringList faltas;
    const QWidget* todo = area->widget();
    // What can be reached is the viewport plus the range of the scroll bar. For a form 700 high in
    // a viewport of 500 the bar must go up to 200; with 150 the last 50 would stay hidden.
    if (todo->width() > area->viewport()->width() + area->horizontalScrollBar()->maximum() ||
        todo->height() > area->viewport()->height() + area->verticalScrollBar()->maximum())
        faltas << "cannot be reached";
    // Forms within the form are examined one by one, each with its own controls.
    QList<QWidget*> formularios{area->widget()};
    for (QWidget* otro : todo->findChildren<ZCPVControlFormulario*>())
        formularios.append(otro);
    for (const QWidget* formulario : qAsConst(formularios)) {
        if (!formulario->isVisible())
            continue;
        QList<QWidget*> controles;
        // Direct children only, because geometry() is relative to the parent and can be compared
        // between siblings alone. Windows are left out below, as their position is relative to the
        // screen.
        for (QWidget* control : formulario->findChildren<QWidget*>(QString(), Qt::FindDirectChildrenOnly)) {
            if (!control->isVisible() || control->isWindow())
                continue;
            if (!formulario->rect().contains(control->geometry()))
                faltas << control->objectName() + " lies outside";
            // Each control is compared with those accepted before it, so a pair is looked at once
            // and reported once.
            for (const QWidget* otro : qAsConst(controles))
                if (otro->geometry().intersects(control->geometry()))
                    faltas << control->objectName() + " lies over " + otro->objectName();
            controles.append(control);
        }
    }
    for (QWidget* control : todo->findChildren<QWidget*>()) {
        // Labels and buttons carry fixed texts and must fit on every screen. What fields contain
        // may be cut on a small one.
        const bool fijo = qobject_cast<QLabel*>(control) || qobject_cast<QAbstractButton*>(control);
        if (control->isVisible() && (fijo || enGrande) && Cortado(control))
            faltas << QString("%1 cut by %2").arg(control->objectName()).arg(Cortado(control));
        // Without enGrande the pointer is null and the loop does not run. Columns are measured by
        // their first row; a table without rows gives a width of -1, which is never too much.
        const auto* tabla = enGrande ? qobject_cast<QTableView*>(control) : nullptr;
        for (int i = 0; tabla && tabla->isVisible() && tabla->model() && i < tabla->model()->columnCount(); ++i)
            if (static_cast<const QAbstractItemView*>(tabla)->sizeHintForIndex(tabla->model()->index(0, i)).width() >
                tabla->columnWidth(i))
                faltas << QString("%1: column %2 cut").arg(tabla->objectName()).arg(i);
    }
    return faltas;
}

void tst_pantallas::formulario()
{
    QFETCH(QByteArray, id);
    QFETCH(QString, idioma);
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(idioma);
    const ZCMapObjeto* objeto =
        GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moFormulario, ZCIdentificadorPrimario(id));
    QStringList faltas;
    // Looks at one place on all the screens. Faults are collected and not failed at once, so that
    // a single run names them all.
    const auto mira = [&](QWidget* donde, const QWidget* vista, const char* lugar) {
        // Taken before the first resize, as later rounds would find the size set by the round
        // before.
        const QSize natural = donde->size();
        QVector<QSize> pantallas{{1024, 640}, {1280, 720}, {1366, 768}, {2560, 1440}};
        if (idioma != "es_ES") // other texts, in the same places
            pantallas = {{1366, 768}};
        for (const QSize& pantalla : qAsConst(pantallas)) {
            const bool enGrande = pantalla.width() > 2000;
            // Room left for the window's frame. A dialog of 1200x700 is cut down to 1014x600 on
            // the smallest screen, keeps its size on 1366x768, and gets about 1707x960 on the
            // largest.
            const QSize marco(10, 40);
            // A dialog has its own size, until there is so much room that people enlarge it.
            const QSize size = donde == m_ventana.get() ? pantalla
                               : enGrande               ? pantalla * 2 / 3
                                                        : natural.boundedTo(pantalla - marco);
            donde->resize(size);
            QTest::qWait(60); // what comes from the server
            const QString ancho = QString::number(pantalla.width());
            // Qt does not shrink a window below its minimum size, so a size other than the one
            // asked for means that the contents need more.
            if (donde->size() != size)
                faltas << lugar + ancho + ": larger than the screen";
            const auto* area = vista->findChild<AreaFormulario*>();
            // At the size that it chose for itself a dialog must show its whole form; scroll bars
            // are for smaller screens.
            if (donde != m_ventana.get() && size == natural && area->widget()->size() != area->viewport()->size())
                faltas << lugar + ancho + ": scrolls in its own size";
            for (const QString& falta : Faltas(area, enGrande))
                faltas << lugar + ancho + ": " + falta;
            // Pictures get names such as FACTURA_es_tab1366.png in the folder given by FOTOS.
            if (!qEnvironmentVariableIsEmpty("FOTOS"))
                donde->grab().save(
                    QString("%1/%2_%3_%4%5.png").arg(qEnvironmentVariable("FOTOS"), id, idioma.left(2), lugar, ancho));
        }
    };
    QVERIFY(m_ventana->addNewViewPVC(ConLaFichaMasLarga(objeto), nullptr));
    mira(m_ventana.get(), m_ventana->GetCurrentView(), "tab");
    // The view is closed, and what that has put off is done, before the same form opens again as a
    // dialog.
    m_ventana->closeView(m_ventana->GetCurrentView());
    HazLoAplazado();

    ZCFormularioDlg dialogo(m_ventana.get());
    QVERIFY(dialogo.InitProcesador(ConLaFichaMasLarga(objeto)));
    dialogo.show();
    mira(&dialogo, &dialogo, "dialog");
    QVERIFY2(faltas.isEmpty(), qPrintable('\n' + faltas.join('\n')));
}

void tst_pantallas::theKeyboardLeadsToEachButton_data()
{
    QTest::addColumn<int>("modo");
    QTest::newRow("tabs") << int(arrTab);
    QTest::newRow("windows") << int(arrMDI);
    QTest::newRow("one alone") << int(arrSDI);
}

/// Also where the window is too small for the form, which leaves it as it is.
void tst_pantallas::theKeyboardLeadsToEachButton()
{
    QFETCH(int, modo);
    const QSize pequena(900, 560);
    m_ventana->changeModoMarcoTo(EMIModoArranqueMarco(modo));
    m_ventana->resize(pequena);
    const ZCMapObjeto* factura =
        GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moFormulario, ZCIdentificadorPrimario("FACTURA"));
    ZCViewMapVision* vista = m_ventana->addNewViewPVC(ConLaFichaMasLarga(factura), nullptr);
    QVERIFY(vista);
    HazLoAplazado();
    // Opening a form that is too large must not stretch the window.
    QCOMPARE(m_ventana->size(), pequena);
    const auto* area = vista->findChild<AreaFormulario*>();
    // Tells whether the control lies wholly inside the visible part. In a viewport 500 high, a
    // button 30 high at 480 ends at 510 and does not count.
    const auto seVe = [area](const QWidget* control) {
        return area->viewport()->rect().contains(QRect(control->mapTo(area->viewport(), QPoint()), control->size()));
    };
    const auto* aceptar = vista->findChild<QWidget*>("ACEPTAR");
    // The button has to be out of sight at first, otherwise the test would pass without anything
    // being scrolled.
    QVERIFY(!seVe(aceptar));
    m_ventana->activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    vista->setFocus();
    // Stops after 40 steps, so that a chain of controls which never gets to the button ends in a
    // failure and not in an endless loop.
    for (int i = 0; i < 40 && !aceptar->hasFocus(); ++i)
        QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Tab);
    // Getting the focus is half of it: the area must also have scrolled to show the button.
    QVERIFY(aceptar->hasFocus() && seVe(aceptar));
    m_ventana->closeView(vista);
    HazLoAplazado();
    m_ventana->changeModoMarcoTo(arrTab);
}

/// As in the lists beside them, also while people write.
void tst_pantallas::amountsHaveSeparators()
{
    ZCFormularioDlg dialogo(m_ventana.get());
    QVERIFY(dialogo.InitProcesador(ConLaFichaMasLarga(
        GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moFormulario, ZCIdentificadorPrimario("ARTICULO")))));
    dialogo.show();
    QVERIFY(QTest::qWaitForWindowActive(&dialogo));
    auto* precio = dialogo.findChild<QWidget*>("PRECIO")->findChild<QLineEdit*>();
    QVERIFY(precio);
    // The focus is set every time because the Tab at the end of the previous call has moved it
    // away. The keys go to the window, which passes them on to the control in focus.
    const auto teclea = [&](std::initializer_list<int> teclas) {
        precio->setFocus();
        for (const int tecla : teclas)
            QTest::keyClick(dialogo.windowHandle(), Qt::Key(tecla));
    };
    precio->selectAll();
    // Typed as 1083,7 without a separator. Leaving the field with Tab adds the point and the
    // second decimal.
    teclea({Qt::Key_1, Qt::Key_0, Qt::Key_8, Qt::Key_3, Qt::Key_Comma, Qt::Key_7, Qt::Key_Tab});
    QCOMPARE(precio->text(), QString("1.083,70"));
    // End also drops any selection, so Backspace takes away just the last 0: 1.083,70 becomes
    // 1.083,7 and then 1.083,75. The point already there must be understood when the text is read
    // back.
    teclea({Qt::Key_End, Qt::Key_Backspace, Qt::Key_5, Qt::Key_Tab}); // one digit of what stands there
    QCOMPARE(precio->text(), QString("1.083,75"));
}

/// Whatever the menus open.
void tst_pantallas::nothingMakesTheWindowLarger()
{
    const QSize pequena(1024, 640);
    Paseo paseo(m_cliente.get());
    paseo.GetVentana().resize(pequena);
    QStringList mayores;
    // Called with what has been opened and the window to look at; dialogs are ignored. boundedTo
    // changes a size if either side is too large: 1024x700 becomes 1024x640 and is reported, while
    // 900x600 stays the same.
    paseo.m_mira = [&](const QString& que, const QWidget* ventana) {
        if (ventana == &paseo.GetVentana() && ventana->size().boundedTo(pequena) != ventana->size())
            mayores << QString("%1: %2x%3").arg(que).arg(ventana->width()).arg(ventana->height());
    };
    QList<const ZCMapObjeto*> acciones;
    GetEstibador()->GetCaja("ribera.zca")->GetObjetos(moAction, acciones);
    for (const ZCMapObjeto* accion : qAsConst(acciones))
        paseo.Abre(accion);
    // Compared as text, so that a failure prints all the actions at fault with their sizes.
    QCOMPARE(mayores.join('\n'), QString());
}

void tst_pantallas::theWheelChangesNoValue_data()
{
    QTest::addColumn<QByteArray>("formulario");
    QTest::newRow("customer") << QByteArray("CLIENTE");
    QTest::newRow("invoice") << QByteArray("FACTURA");
    QTest::newRow("article") << QByteArray("ARTICULO");
}

/// It scrolls the form, whatever lies below the mouse and has the keyboard, also with something half typed in it.
void tst_pantallas::theWheelChangesNoValue()
{
    QFETCH(QByteArray, formulario);
    // So low that the forms have to scroll, which the check on barra confirms; otherwise the wheel
    // would have nothing to move.
    m_ventana->resize(1024, 400);
    const ZCMapObjeto* objeto =
        GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moFormulario, ZCIdentificadorPrimario(formulario));
    auto ficha = m_cliente->NuevaFicha(GetTablaAsociada(objeto)->GetIdentificador().GetID().constData());
    ficha->InitContenidos();
    auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
    procesador->InitObjetoMain(objeto);
    ZCViewMapVision* vista = m_ventana->addNewViewPVC(procesador, nullptr);
    m_ventana->activateWindow();
    QVERIFY(vista && QTest::qWaitForWindowActive(m_ventana.get()));
    HazLoAplazado();
    auto* area = vista->findChild<AreaFormulario*>();
    QScrollBar* barra = area->verticalScrollBar();
    QVERIFY(barra->maximum() > 0);
    int campos = 0;
    for (QWidget* campo : area->findChildren<QWidget*>()) {
        const auto* lista = qobject_cast<QComboBox*>(campo);
        const auto* tecleado = qobject_cast<ZCCampoTecleado*>(campo);
        // Leaves the lists and the fields that can be typed in, which are the ones whose value a
        // wheel could change.
        if (!campo->isVisible() || !campo->isEnabled() || !(lista || (tecleado && !tecleado->isReadOnly())))
            continue;
        ++campos;
        enum { SinTeclado, ConTeclado, Tecleando };
        for (const int como : {SinTeclado, ConTeclado, Tecleando}) {
            if (como != SinTeclado)
                campo->setFocus();
            if (como == Tecleando && tecleado)
                QTest::keyClick(m_ventana->windowHandle(), Qt::Key_1);
            // Focus or typing may have opened a list, which would take the wheel for itself.
            // Escape closes it and leaves the field to be tested.
            if (QWidget* abierta = QApplication::activePopupWidget())
                QTest::keyClick(abierta, Qt::Key_Escape);
            const auto texto = [&] { return lista ? lista->currentText() : tecleado->text(); };
            const QString antes = texto();
            for (const int vuelta : {1, -1}) {
                // The field must lie in sight for the wheel to turn over it. This may scroll, so
                // the height is read afterwards.
                area->ensureWidgetVisible(campo);
                const int altura = barra->value();
                // Whether there is room left in that direction. With a bar from 0 to 200 that
                // stands at 0, turning up must leave it there and turning down must move it; the
                // text must stay the same in both cases.
                const bool cabe = vuelta > 0 ? altura > 0 : altura < barra->maximum();
                GiraRueda(campo, vuelta);
                QVERIFY2(texto() == antes && (barra->value() != altura) == cabe, qPrintable(campo->objectName()));
            }
        }
    }
    // Guards against a loop that has skipped everything and so proved nothing.
    QVERIFY(campos >= 3);
    // The digits typed above are unsaved changes, so they are discarded before the view is closed.
    vista->findChild<ZCPVControlFormulario*>()->DescartaCambios();
    m_ventana->closeView(vista);
    HazLoAplazado();
}

/// On a small screen, in a process of its own.
void tst_pantallas::nothingOpensLargerThanTheScreen()
{
    // This process has no real screen, so it starts its own program on the virtual one and passes
    // the name of this function, which makes Qt run this test alone. The checks below are left to
    // that process.
    if (QGuiApplication::platformName() == "offscreen") {
        QVERIFY(m_portatil.Ejecuta(QCoreApplication::applicationFilePath(), {QTest::currentTestFunction()}));
        return;
    }
    const QRect pantalla = QGuiApplication::primaryScreen()->availableGeometry();
    QVERIFY(m_ventana->isMaximized());
    QVERIFY(pantalla.contains(m_ventana->frameGeometry()));

    // Arranged on a larger one.
    ZCSettingsMainWindow larga("Ventana");
    // Taken out of its maximised state so that the size of 1900x1000 applies and is saved. The
    // next window then begins with settings made for a larger screen and must still fit on this
    // one.
    m_ventana->showNormal();
    m_ventana->resize(1900, 1000);
    larga.SaveSettings(m_ventana.get(), 1);
    ZCClientWindow otra(m_cliente.get());
    otra.show();
    // Frames belong to the window manager, so frameGeometry is compared once the window is really
    // on the screen.
    QVERIFY(QTest::qWaitForWindowExposed(&otra));
    QVERIFY(pantalla.contains(otra.frameGeometry()));

    ZCFormularioDlg dialogo(&otra);
    QVERIFY(dialogo.InitProcesador(ConLaFichaMasLarga(
        GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moFormulario, ZCIdentificadorPrimario("FACTURA")))));
    dialogo.show();
    QVERIFY(QTest::qWaitForWindowExposed(&dialogo));
    QVERIFY(pantalla.contains(dialogo.frameGeometry()));
}

QTEST_MAIN(tst_pantallas)
#include "tst_pantallas.moc"
