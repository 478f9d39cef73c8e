/*
 * Builds small forms inside the loaded ribera.zca, opens them and works them with simulated keys,
 * clicks and scripts. Formulario makes the empty form, Pon adds a control and Maneja ties a
 * handler to a signal. Abre then opens it, after which m_formulario is the open form and Control,
 * Teclea and Pulsa reach its controls by name. What was stored is read back through m_otro, apart
 * from the form. Forms and stored records outlive the test that made them, so identifiers must not
 * repeat and several tests keep to customers of their own.
 */
#include "clientgui/forms/lookup/ZDataCatcherEdit.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Subcontrol.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/script/net/ZNetReceiver.h"
#include "core/values/Textos.h"
#include "devgui/widgets/RetiraVista.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QAction>
#include <QMenu>
#include <QNetworkAccessManager>
#include <QScriptEngine>
#include <QSlider>
#include <QTabBar>
#include <QTabWidget>
#include <QTemporaryDir>
#include <QTreeWidget>

/// What a form can be made of: every type of control, handlers, and forms in forms. They are made here, in the
/// solution as the client has loaded it.
class tst_partes_formulario : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // QTest runs this before each row too, so a check for an empty m_mensajes speaks only of the
    // row at hand.
    void init() { m_mensajes.clear(); }

    void cadaTipoMuestraYEscribe_data();
    void cadaTipoMuestraYEscribe();
    void unBotonAbreSuMenu();
    void todosLosTiposSeVen();
    void losManejadoresOyenYDeciden();
    void seSaleSiempreIgual_data();
    void seSaleSiempreIgual();
    void trasLaLetraDeOtroBotonEnterAcepta();
    void unManejadorPuedeCerrarElFormulario();
    void unaDescargaAvisaAlFormulario();
    void lasPaginasCompartenLaFicha();
    void unaExtensionSeCreaYSeBorraEnSuPestana();
    void todasSusFichasSeGuardanJuntas_data();
    void todasSusFichasSeGuardanJuntas();
    void loQueNoGuardaUnaPaginaSeDice();
    void unSubformularioCanceladoNoDejaNada();
    void unoDesplegadoTampoco();
    void unArbolMuestraFichasYLasEdita();
    void unaFichaEnlazadaSeLocaliza();
    void unScriptDaLasFichasEntreLasQueSeElige();
    void lasPaginasSeAlcanzanConElTeclado_data();
    void lasPaginasSeAlcanzanConElTeclado();
    void loPorCorregirPasaDelante_data();
    void loPorCorregirPasaDelante();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    ZCMapObjeto* Formulario(const char* id, const char* tabla = "ARTICULOS");
    static ZCMapObjeto* Pon(ZCMapObjeto* formulario, EMITipoControl, const char* id, const char* contenido,
                            const QRect& lugar);
    static void Maneja(ZCMapObjeto* formulario, EMISignalEventoConnect, const char* control, const char* manejador,
                       const std::vector<Paso>& pasos);

    ZCMapCaja* m_caja = nullptr;
};

void tst_partes_formulario::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
}

ZCMapObjeto* tst_partes_formulario::Formulario(const char* id, const char* tabla)
{
    // The identifier serves as the name as well. The form is made in the box for the whole run, so
    // a test with several rows has to vary it.
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, id, id, Busca(m_caja, moTabla, tabla));
    SetAnchoFormulario(formulario, 600);
    SetAltoFormulario(formulario, 400);
    return formulario;
}

ZCMapObjeto* tst_partes_formulario::Pon(ZCMapObjeto* formulario, EMITipoControl tipo, const char* id,
                                        const char* contenido, const QRect& lugar)
{
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    SetTipoControl(control, tipo);
    control->SetIdentificadorOnly(Id(id), true);
    control->SetNombres(Textos(id));
    SetRectControl(control, lugar);
    // A drawing object takes its field through a property of its own; every other type takes a
    // formula as its content.
    if (tipo == ctObjetoDibujo)
        SetCampoObjetoControl(control, Formula(contenido));
    else
        SetContenidoControl(control, Formula(contenido));
    return control;
}

void tst_partes_formulario::Maneja(ZCMapObjeto* formulario, EMISignalEventoConnect signal, const char* control,
                                   const char* manejador, const std::vector<Paso>& pasos)
{
    // Makes the slot with its steps first and then the connection that names it. The callers do
    // this before Abre, so that the form has its handlers when it opens.
    ZCMapObjeto* slot = Nuevo(formulario, moEventoSlot, manejador, manejador);
    PonPasos(slot, pasos);
    ZCMapObjeto* conexion = formulario->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, control);
    SetSignalEventoConnect(conexion, signal);
    SetIDSlotEventoConnect(conexion, Id(manejador));
}

void tst_partes_formulario::cadaTipoMuestraYEscribe_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("campo");
    QTest::addColumn<QString>("inicial"); // in the record
    QTest::addColumn<QByteArray>("propiedad");
    QTest::addColumn<QVariant>("mostrado"); // by the widget, through the property
    QTest::addColumn<QString>("teclas");    // "+": an arrow up
    QTest::addColumn<QString>("escrito");   // in the record
    const auto fila = [](const char* nombre, EMITipoControl tipo, const char* campo, const char* inicial,
                         const char* propiedad, const QVariant& mostrado, const char* teclas, const char* escrito) {
        // The columns follow the trip of a value: put in the record, shown by the widget, typed
        // over, and found in the record again.
        QTest::newRow(nombre) << int(tipo) << QByteArray(campo) << QString(inicial) << QByteArray(propiedad) << mostrado
                              << QString(teclas) << QString(escrito);
    };
    fila("línea", ctEdicionAlfabetica, "NAME", "Té", "text", "Té", "Mate", "Mate");
    // Typed with a decimal comma and kept with a point.
    fila("número", ctEdicionNumerica, "PRECIO", "5.60", "value", 5.6, "7,25", "7.25");
    // An empty number is shown as 0, and the 3 typed over it is stored with two decimals.
    fila("número vacío", ctEdicionNumerica, "PRECIO", "", "value", 0.0, "3", "3.00");
    fila("caja de texto", ctCajaDeTexto, "DESCRIPCION", "Uno", "text", "Uno", "Dos", "Dos");
    fila("deslizador", ctDeslizador, "MINIMO", "40", "value", 40, "+", "41");
    fila("dial", ctDial, "MINIMO", "40", "value", 40, "+", "41");
    fila("rueda", ctRueda, "MINIMO", "40", "value", 40, "+", "41");
    fila("senda", ctEdicionSendaDeFichero, "NAME", "/a", "text", "/a", "/b", "/b");
    // Nobody can type into a bar, so the row has no keys and the test ends after the value has
    // been shown and read back.
    fila("barra", ctBarraDeProgreso, "MINIMO", "40", "value", 40, "", "40");
}

void tst_partes_formulario::cadaTipoMuestraYEscribe()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, campo);
    QFETCH(QString, inicial);
    QFETCH(QByteArray, propiedad);
    QFETCH(QVariant, mostrado);
    QFETCH(QString, teclas);
    QFETCH(QString, escrito);
    // Two rows share the numeric type, so the number of forms in the box is added to tell them
    // apart.
    const QByteArray id =
        "TIPO" + QByteArray::number(tipo) + '_' + QByteArray::number(m_caja->GetSubcaja(moFormulario)->size());
    ZCMapObjeto* formulario = Formulario(id.constData());
    Pon(formulario, EMITipoControl(tipo), "C", ('#' + campo).constData(), {10, 10, 200, 60});
    const auto dialogo = Abre(id.constData(), "ARTICULOS", 0);
    QVERIFY(dialogo);
    ZCFicha& ficha = *m_formulario->GetFicha();
    const int i = ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo));
    QVERIFY(i >= 0);
    // The value is put straight into the record and updateControls carries it to the widget, so no
    // stored article with just that content is needed.
    ficha.SetCampo(i, inicial);
    m_formulario->updateControls();
    const auto valor = [&ficha, i] {
        QString texto;
        ficha.GetCampo(i, texto);
        return texto;
    };
    const ControlDeFormulario& c = m_formulario->GetControles().front();
    QCOMPARE(c.widget->property(propiedad.constData()), mostrado);
    // The way back: a control that nobody has touched must give the record the same text, so 5.60
    // does not turn into 5.6. A field that began empty is left out of this check.
    m_formulario->updateRegister();
    if (!inicial.isEmpty())
        QCOMPARE(valor(), inicial);
    if (teclas.isEmpty())
        return;
    // The keys go to the editor, while the shown value is read from the widget; a control may be
    // made of both.
    c.editor->setFocus();
    if (teclas == "+") {
        // One press of the Right key takes 40 to 41 in the slider, the dial and the wheel.
        QTest::keyClick(c.editor, Qt::Key_Right);
    } else {
        // Selects what is there, so that the keys replace it instead of adding to it.
        QTest::keyClick(c.editor, Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(c.editor, teclas);
    }
    // updateRegister is not called again: typing alone must have reached the record.
    QCOMPARE(valor(), escrito);
}

void tst_partes_formulario::unBotonAbreSuMenu()
{
    for (const EMITipoControl tipo : {ctBoton, ctBotonSvg}) {
        const QByteArray id = "MENU" + QByteArray::number(tipo);
        ZCMapObjeto* formulario = Formulario(id.constData());
        ZCMapObjeto* boton = Pon(formulario, tipo, "C", "", {10, 10, 100, 40});
        // A lies at 60 and B at 60 + 30 * 1 = 90, both below the button.
        for (const char* campo : {"A", "B"})
            Pon(formulario, ctEdicionAlfabetica, campo, "#NAME", {10, 60 + 30 * (*campo - 'A'), 200, 24});
        SetComandoControl(boton, cmdMenu);
        SetIdObjetoComandoControl(boton, Total(m_caja, moMenu, "INFORMES"));
        const auto dialogo = Abre(id.constData(), "ARTICULOS", 0);
        QVERIFY(dialogo);
        bool abierto = false;
        QTimer mira; // the click may last as long as the menu
        // Looks every 5 ms for an open popup and closes it, which also frees a click that is still
        // waiting inside the menu.
        connect(&mira, &QTimer::timeout, this, [&abierto] {
            if (auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget())) {
                abierto = true;
                menu->close();
            }
        });
        mira.start(5);
        // B is the second field, so a focus that merely falls back to the first one does not pass
        // the last check.
        QWidget* campo = m_formulario->GetControl("B");
        campo->setFocus();
        // Clicks on the window, at the point where the button lies, so Qt finds the widget and
        // moves the focus as it does for a real mouse.
        QTest::mouseClick(dialogo->windowHandle(), Qt::LeftButton, {},
                          m_formulario->GetControl("C")->mapTo(dialogo.get(), {20, 20}));
        QTRY_VERIFY2(abierto, id.constData());
        QTRY_COMPARE(dialogo->focusWidget(), campo); // he writes on there
    }
}

void tst_partes_formulario::todosLosTiposSeVen()
{
    ZCMapObjeto* formulario = Formulario("TODOS");
    SetAnchoFormulario(formulario, 980);
    SetAltoFormulario(formulario, 620);
    int n = 0;
    // Walks the values of the enumeration, so a type placed after ctTreeWidget is not covered
    // until the limit is raised.
    for (int tipo = 0; tipo <= ctTreeWidget; ++tipo) {
        if (tipo == ctVisorHtml)
            continue; // its engine keeps memory until the program ends
        // Each type gets a field that it can show: a picture, a number, a text, or nothing. The
        // ranges lean on the order of the enumeration, so a type inserted within one of them is
        // taken for a number.
        const bool dibujo = tipo == ctObjetoDibujo;
        const bool numero = tipo == ctEdicionNumerica || (tipo >= ctBarraDeProgreso && tipo <= ctDial) ||
                            tipo == ctReloj || (tipo >= ctManometro && tipo <= ctRueda) || tipo == ctRelojIndicadorSvg;
        const bool texto = tipo != ctDibujo && tipo != ctVisorHtml && tipo != ctPelicula;
        // Seven to a row: for n = 9 the column is 2 and the row 1, which gives x = 10 + 2 * 138 =
        // 286 and y = 10 + 86 = 96.
        const QRect lugar(10 + (n % 7) * 138, 10 + (n / 7) * 86, 128, 76);
        Pon(formulario, EMITipoControl(tipo), ("C" + QByteArray::number(tipo)).constData(),
            dibujo   ? "#FOTO"
            : numero ? "#MINIMO"
            : texto  ? "#NAME"
                     : "",
            lugar);
        ++n;
    }
    const auto dialogo = Abre("TODOS", "ARTICULOS", 1);
    QVERIFY(dialogo);
    Foto(dialogo.get(), "todos");
    // Nobody has typed anything, so accepting must neither complain nor leave the record changed.
    // A control that rewrites its value in another form would show here.
    m_formulario->accept();
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
    QCOMPARE(m_formulario->SeHaModificado(), false);
}

void tst_partes_formulario::losManejadoresOyenYDeciden()
{
    ZCMapObjeto* formulario = Formulario("MANEJADORES");
    Pon(formulario, ctEdicionAlfabetica, "A", "#NAME", {10, 10, 200, 24});
    Pon(formulario, ctEdicionAlfabetica, "B", "#EAN", {10, 40, 200, 24});
    QList<ZCMapObjeto*> variables;
    formulario->CreaVariablesEventParam(variables);
    // Writes the name of the control that raised the event, followed by the value the handler
    // sees. B therefore shows whether it got the last letter typed as well.
    Maneja(formulario, sgValueChanged, "A", "AL_CAMBIAR",
           {{ciModificarCampo, {"EAN", "EVENT_SENDER_ID+\" \"+#NAME"}, {}}});
    // Nobody leaves the field while it is empty.
    Maneja(formulario, sgPierdeFoco, "A", "AL_SALIR", {{ciIf, {"#NAME:isEmpty()"}, {{ciSetRetornoProcesoNo, {}, {}}}}});
    const auto dialogo = Abre("MANEJADORES", "ARTICULOS", 1);
    QVERIFY(dialogo);
    Teclea("A", "Mate");
    // NAME keeps "Mate" as typed, as the first row of cadaTipoMuestraYEscribe shows; the capitals
    // come with EAN.
    QCOMPARE(Control<QLineEdit>("B")->text(), QString("A MATE"));
    // With something in A the handler has no objection and the focus stays in B.
    Control<QLineEdit>("B")->setFocus();
    QVERIFY(Control<QLineEdit>("B")->hasFocus());
    Control<QLineEdit>("A")->setFocus();
    QTest::keyClick(Control<QLineEdit>("A"), Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(Control<QLineEdit>("A"), Qt::Key_Delete);
    Control<QLineEdit>("B")->setFocus();
    // A is empty now and the handler answers no, so the focus has to return. That may take a turn
    // of the event loop, hence the wait.
    QTRY_VERIFY(Control<QLineEdit>("A")->hasFocus());
    QCOMPARE(m_mensajes, QStringList());
    m_formulario->DescartaCambios();
}

void tst_partes_formulario::seSaleSiempreIgual_data()
{
    QTest::addColumn<int>("como");
    QTest::addColumn<bool>("deja"); ///< the handler lets people out of the field
    const char* const modos[] = {"con Tab y el ratón", "con Enter", "con la letra del botón", "con el ratón"};
    // Four ways of leaving, each with a handler that agrees and one that refuses: eight rows.
    for (int i = 0; i < 4; ++i) {
        QTest::newRow(modos[i]) << i << true;
        QTest::newRow(qPrintable(QString(modos[i]) + ", sin permiso")) << i << false;
    }
}

/// However people leave a field and store the record, the handler comes first, and sees what they have typed.
void tst_partes_formulario::seSaleSiempreIgual()
{
    QFETCH(int, como);
    QFETCH(bool, deja);
    static int numero = 0;
    const QByteArray id = "SALE" + QByteArray::number(++numero);
    ZCMapObjeto* formulario = Formulario(id.constData());
    Pon(formulario, ctEdicionAlfabetica, "FAMILIA", "#FAMILIA.NAME", {10, 10, 200, 24});
    Pon(formulario, ctEdicionAlfabetica, "EAN", "#EAN", {10, 40, 200, 24});
    SetComandoControl(Pon(formulario, ctBoton, "GUARDAR", "\"&Guardar\"", {10, 70, 100, 28}), cmdAceptar);
    // For numero 3 the formula is #FAMILIA+"3". EAN ends up as the new family followed by 3 only
    // if the handler ran after the typed name had become a family, and ran in this very row.
    const QByteArray vista = "#FAMILIA+\"" + QByteArray::number(numero) + '"';
    std::vector<Paso> pasos = {{ciModificarCampo, {"EAN", vista.constData()}, {}}};
    // With this step the handler refuses to let the focus go, and with it the storing.
    if (!deja)
        pasos.push_back({ciSetRetornoProcesoNo, {}, {}});
    Maneja(formulario, sgPierdeFoco, "FAMILIA", "AL_SALIR", pasos);
    const auto dialogo = Abre(id.constData(), "ARTICULOS", 3);
    QVERIFY(dialogo);
    QSignalSpy aceptado(m_formulario, &ZCPVControl::aceptado);
    const QList<Ficha> familias = m_otro->Lee("FAMILIAS", "ID");
    // When the rows run in order, numero is odd where the handler agrees and even where it
    // refuses. The rows that store thus type the last family, and the refused ones the one before
    // it. At least two families are needed.
    const Ficha familia = familias.at(numero % 2 ? familias.size() - 1 : familias.size() - 2);
    QString nombre = familia.Texto("NAME");
    // The simulated keys type plain letters, so the name goes in without its accents and the field
    // must find the family all the same.
    QuitarAcentos(nombre);
    Teclea("FAMILIA", nombre);
    auto* boton = Control<QAbstractButton>("GUARDAR");
    switch (como) {
    // Tab only leaves the field. The storing for this case comes with the mouse click further
    // down, after the handler has had its say.
    case 0: QTest::keyClick(qApp->focusWidget(), Qt::Key_Tab); break;
    case 1: QTest::keyClick(qApp->focusWidget(), Qt::Key_Return); break;
    // The letter comes from the "&" in the caption of the button.
    case 2: QTest::keyClick(qApp->focusWidget(), Qt::Key_G, Qt::AltModifier); break;
    default: QTest::mouseClick(boton, Qt::LeftButton);
    }
    // Nothing may have been accepted, and the focus must be back in the field that the handler
    // guards.
    if (!deja) {
        QCOMPARE(aceptado.size(), 0);
        QTRY_VERIFY(Control<QWidget>("FAMILIA")->hasFocus());
        m_formulario->DescartaCambios();
        return;
    }
    if (como == 0)
        QTest::mouseClick(boton, Qt::LeftButton);
    // Exactly one: leaving the field and pressing the button must not store twice.
    QCOMPARE(aceptado.size(), 1);
    // The article with this ID is the one that the form has open as number 3.
    const Ficha guardada = m_otro->LeeUna("ARTICULOS", "ID", "GRA003");
    QCOMPARE(guardada.Texto("FAMILIA"), familia.Texto("ID"));
    QCOMPARE(guardada.Texto("EAN"), familia.Texto("ID") + QString::number(numero));
    QCOMPARE(m_mensajes, QStringList());
}

/// Not the other one again, which may print.
void tst_partes_formulario::trasLaLetraDeOtroBotonEnterAcepta()
{
    ZCMapObjeto* formulario = Formulario("LETRA");
    Pon(formulario, ctEdicionAlfabetica, "EAN", "#EAN", {10, 10, 200, 24});
    // Stores and leaves the form open, so that there is still a field in which to press Enter.
    SetComandoControl(Pon(formulario, ctBoton, "GUARDAR", "\"&Guardar\"", {10, 40, 100, 28}), cmdAceptarSinCerrar);
    ZCMapObjeto* aceptar = Pon(formulario, ctBoton, "ACEPTAR", "\"Aceptar\"", {120, 40, 100, 28});
    SetComandoControl(aceptar, cmdAceptar);
    // Enter in a field belongs to this button, whichever was pressed last.
    SetDefaultControl(aceptar, true);
    const auto dialogo = Abre("LETRA", "ARTICULOS", 3);
    QVERIFY(dialogo);
    QSignalSpy guarda(Control<QAbstractButton>("GUARDAR"), &QAbstractButton::clicked);
    QSignalSpy acepta(Control<QAbstractButton>("ACEPTAR"), &QAbstractButton::clicked);
    auto* campo = Control<QWidget>("EAN");
    campo->setFocus();
    // The letter presses GUARDAR without taking the focus out of the field.
    QTest::keyClick(campo, Qt::Key_G, Qt::AltModifier);
    QVERIFY(campo->hasFocus());
    QTest::keyClick(campo, Qt::Key_Return);
    // One click each: Enter has reached ACEPTAR and has not repeated GUARDAR.
    QCOMPARE(guarda.size(), 1);
    QCOMPARE(acepta.size(), 1);
}

void tst_partes_formulario::unManejadorPuedeCerrarElFormulario()
{
    ZCMapObjeto* formulario = Formulario("CIERRA");
    Pon(formulario, ctEdicionAlfabetica, "A", "#NAME", {10, 10, 200, 24});
    auto dialogo = Abre("CIERRA", "ARTICULOS", 1);
    QVERIFY(dialogo);
    // The signal comes while the form is still dealing with the key. release() gives up ownership,
    // so the unique_ptr does not delete the dialog again at the end of the test.
    connect(m_formulario, &ZCPVControl::contenidoChanged, this, [&dialogo] { RetiraVista(dialogo.release()); });
    auto* a = Control<QLineEdit>("A");
    a->setFocus();
    QTest::keyClick(a, Qt::Key_X);
    // The form goes once the key has been dealt with, so m_formulario may take a moment to turn
    // null.
    QTRY_VERIFY(!m_formulario);
}

void tst_partes_formulario::unaDescargaAvisaAlFormulario()
{
    ZCMapObjeto* formulario = Formulario("DESCARGA");
    Pon(formulario, ctEdicionAlfabetica, "A", "#NAME", {10, 10, 200, 24});
    // Each handler adds its own letter to NAME, so the text of the control records which of them
    // ran and in what order.
    const auto maneja = [formulario](const char* id, const char* formula) {
        PonPasos(Nuevo(formulario, moEventoSlot, id, id), {{ciModificarCampo, {"NAME", formula}, {}}});
    };
    maneja("AL_ACABAR", "#NAME+\" A\"");
    maneja("AL_FALLAR", "#NAME+\" F\"");
    // Keeps the form inside a handler for a while, so that a download can end in the meantime.
    ZCMapObjeto* espera = Nuevo(formulario, moEventoSlot, "ESPERA", "ESPERA");
    PonPasos(espera, {{ciEsperar, {"500"}, {}}});
    const auto dialogo = Abre("DESCARGA", "ARTICULOS", 1);
    QVERIFY(dialogo);
    const QString antes = Control<QLineEdit>("A")->text();

    QTemporaryDir carpeta;
    QFile origen(carpeta.filePath("origen"));
    QVERIFY(origen.open(QIODevice::WriteOnly) && origen.write(QByteArray(100000, 'z')) == 100000);
    origen.close();
    QNetworkAccessManager red;
    const auto baja = [&](const QString& fichero, const QString& destino = "bajado", bool ocupado = false) {
        // The receiver goes away by itself when it has finished, and the QPointer turns null then;
        // that is the sign the wait below looks for.
        const QPointer<ZNetReceiver> receptor = qobject_cast<ZNetReceiver*>(m_formulario->createNetReceiver());
        // filePath() leaves an absolute name such as /dev/full as it is and puts the others in the
        // temporary folder.
        receptor->setOutputFile(QDir(carpeta.path()).filePath(destino));
        receptor->setIdSlotDownloadFinished("AL_ACABAR");
        receptor->setIdSlotDownloadError("AL_FALLAR");
        receptor->Recibe(red.get(QNetworkRequest(QUrl::fromLocalFile(carpeta.filePath(fichero)))));
        if (ocupado) // it ends while the form is in another handler
            m_formulario->EjecutarEventoSlot(espera, nullptr, false);
        QTRY_VERIFY(!receptor);
    };
    baja("origen");
    QCOMPARE(Control<QLineEdit>("A")->text(), antes + " A");
    QCOMPARE(QFileInfo(carpeta.filePath("bajado")).size(), qint64(100000));
    // A source that does not exist runs the handler for errors and then the one for the end, so "
    // F A" follows the " A" of the first download.
    baja("no está");
    QCOMPARE(Control<QLineEdit>("A")->text(), antes + " A F A");
    // What does not open, and what has no room for the last bytes.
    QFile corto(carpeta.filePath("corto"));
    QVERIFY(corto.open(QIODevice::WriteOnly) && corto.write("z") == 1);
    corto.close();
    // The folder "no" does not exist, so the first cannot be opened. On Linux /dev/full opens but
    // refuses what is written, and a single byte may wait in the buffer until the file is closed.
    // Both have to end in an error.
    for (const char* destino : {"no/hay", "/dev/full"}) {
        // Read anew each time, as the marks of the earlier downloads stay in the field.
        const QString ahora = Control<QLineEdit>("A")->text();
        baja("corto", destino, true);
        QCOMPARE(Control<QLineEdit>("A")->text(), ahora + " F A");
    }
    QCOMPARE(m_mensajes, QStringList());
    m_formulario->DescartaCambios();
}

void tst_partes_formulario::lasPaginasCompartenLaFicha()
{
    ZCMapObjeto* pagina = Formulario("PAGINA");
    Pon(pagina, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    ZCMapObjeto* formulario = Formulario("PESTANAS");
    Pon(formulario, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    ZCMapObjeto* tabs = Pon(formulario, ctSeparadorDeFormularios, "TABS", "", {10, 50, 400, 200});
    // The three tabs show the same form, and the condition of the last one is 0, so only two
    // appear.
    for (const char* id : {"UNA", "OTRA", "OCULTA"}) {
        ZCMapObjeto* sub = Nuevo(tabs, moSubcontrol, id, id);
        SetFormularioSubcontrol(sub, pagina->GetFullID());
        if (QByteArray(id) == "OCULTA")
            SetCondicionVisibleSubcontrol(sub, Formula("0"));
    }
    const auto dialogo = Abre("PESTANAS", "ARTICULOS", 2);
    QVERIFY(dialogo);
    Foto(dialogo.get(), "pestanas");
    QCOMPARE(Control<QTabWidget>("TABS")->count(), 2);
    QCOMPARE(Control<QLineEdit>("TABS.UNA.NOMBRE")->text(), Control<QLineEdit>("NOMBRE")->text());
    // What is typed in one page goes to the record that they share, so the field outside and the
    // one in the other page must follow.
    Teclea("TABS.UNA.NOMBRE", "Desde la pagina");
    QCOMPARE(Control<QLineEdit>("NOMBRE")->text(), QString("Desde la pagina"));
    QCOMPARE(Control<QLineEdit>("TABS.OTRA.NOMBRE")->text(), QString("Desde la pagina"));
    m_formulario->ActivateSubFormulario(Id("TABS"), Id("OTRA"));
    QVERIFY(m_formulario->IsActivatedSubFormulario(Id("TABS"), Id("OTRA")));

    // What a page accepts, the form around it stores and tells.
    auto* hija = qobject_cast<ZCPVControlFormulario*>(Control<QTabWidget>("TABS")->widget(1));
    // Index 1 is OTRA, as the hidden page takes no place among the tabs.
    QVERIFY(hija && hija->isSubForm());
    hija->accept();
    // The page alone was accepted, yet the dialog around it must close as accepted, and the record
    // must be stored once.
    QTRY_COMPARE(dialogo->result(), int(QDialog::Accepted));
    QCOMPARE(m_otro->Lee("ARTICULOS", "NAME", "Desde la pagina").size(), 1);
    QCOMPARE(m_mensajes, QStringList());
}

void tst_partes_formulario::unaExtensionSeCreaYSeBorraEnSuPestana()
{
    ZCMapObjeto* formulario = Formulario("CON_EXTENSION", "CLIENTES");
    Pon(formulario, ctBoton, "ACEPTAR", "\"Aceptar\"", {10, 350, 100, 28});
    ZCMapObjeto* pagina = Nuevo(Pon(formulario, ctSeparadorDeFormularios, "TABS", "", {10, 50, 400, 200}), moSubcontrol,
                                "REPARTO", "Reparto");
    SetFormularioSubcontrol(pagina, Ref(m_caja, moFormulario, "CLIENTE_REPARTO"));
    SetFlagsTablasExtensionSubcontrol(pagina, 3);
    QTabWidget* tabs = nullptr;
    // Takes tabs by reference because each round opens a new dialog and points it at other tabs.
    const auto pulsaBoton = [&tabs] {
        QTest::mouseClick(tabs->tabBar()->tabButton(0, QTabBar::RightSide), Qt::LeftButton);
    };
    // The second round needs the first: customer 8 begins without a delivery, the first round
    // creates and stores it, and the second finds it and removes it.
    for (const bool existe : {false, true}) {
        const auto dialogo = Abre("CON_EXTENSION", "CLIENTES", 8);
        QVERIFY(dialogo);
        tabs = Control<QTabWidget>("TABS");
        // The page of an extension that does not exist is there but cannot be entered; the button
        // on its tab creates it.
        QCOMPARE(tabs->isTabEnabled(0), existe);
        if (existe) {
            QCOMPARE(Control<QLineEdit>("TABS.REPARTO.HORARIO")->text(), QString("De 7 a 9"));
            // The answer is set before the click, because the question keeps the click waiting
            // until somebody replies.
            Responde(QMessageBox::Yes);
        }
        pulsaBoton();
        QTRY_COMPARE(tabs->isTabEnabled(0), !existe);
        if (!existe)
            Teclea("TABS.REPARTO.HORARIO", "De 7 a 9");
        Pulsa("ACEPTAR");
        QTRY_VERIFY(!dialogo->isVisible());
        // Creating and deleting reach the database only when the form is accepted: one delivery
        // after the first round, none after the second.
        QCOMPARE(m_otro->Lee("REPARTOS", "ID", "8").size(), existe ? 0 : 1);
    }
    // Only deleting asks; creating does not.
    QCOMPARE(m_preguntas, QStringList{"Cliente 8 (Café de la Plaza)\n¿Está seguro de eliminar la extensión Reparto?"});
    QCOMPARE(m_mensajes.join('|'), QString());
}

void tst_partes_formulario::todasSusFichasSeGuardanJuntas_data()
{
    QTest::addColumn<QString>("cliente");
    QTest::addColumn<int>("estilos");
    QTest::addColumn<QString>("codigo");
    // Each row takes a customer of its own, since what it stores stays. The last two also change
    // his code, which is the key that his delivery shares.
    QTest::newRow("libre") << "4" << 0 << "4";
    QTest::newRow("bloqueada") << "5" << int(eoBloqueoDuro) << "5";
    QTest::newRow("con otro código") << "41" << 0 << "776";
    QTest::newRow("bloqueada, con otro código") << "42" << int(eoBloqueoDuro) << "777";
}

void tst_partes_formulario::todasSusFichasSeGuardanJuntas()
{
    QFETCH(QString, cliente);
    QFETCH(int, estilos);
    QFETCH(QString, codigo);
    if (codigo != cliente) { // one without invoices, which would hold to his code
        // The terms of payment are borrowed from customer 4, so that the pointer of the new
        // customer leads to a record that exists.
        const QString forma = m_otro->LeeUna("CLIENTES", "ID", "4").Texto("FORMA_PAGO");
        Ficha nuevo = m_otro->Nueva("CLIENTES");
        nuevo.Pon("ID", cliente).Pon("NAME", "Bar " + cliente).Pon("FORMA_PAGO", forma);
        m_otro->Agrega(nuevo);
    }
    // A delivery has the same ID as its customer, and that is what ties the two together.
    Ficha reparto = m_otro->Nueva("REPARTOS");
    reparto.Pon("ID", cliente).Pon("HORARIO", "De 7 a 9");
    m_otro->Agrega(reparto);
    // Confirmed before the form opens, since the form reads and locks these records apart from
    // m_otro.
    m_otro->Confirma();
    // The customer, his delivery, and the terms of payment that he has.
    const QByteArray id = "JUNTAS" + cliente.toLatin1();
    ZCMapObjeto* formulario = Formulario(id.constData(), "CLIENTES");
    formulario->SetEstilos(EMIEstiloObjeto(estilos));
    ZCMapObjeto* extension = formulario->NewObjeto(moFichaExtension);
    // The extension is the record that FORMA_PAGO of the customer points to, and the flag lets the
    // form change it and not just show it.
    SetCampoPunteroFichaExtension(extension, Id("FORMA_PAGO"));
    SetFlagsModificacionFichaExtension(extension, extModificacion);
    Pon(formulario, ctEdicionAlfabetica, "CODIGO", "#ID", {10, 260, 200, 24});
    Pon(formulario, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    // The formula is #NAME again, but this control belongs to the extension, so it shows the name
    // of the terms of payment and not the customer's.
    SetIDFichaExtensionControl(Pon(formulario, ctEdicionAlfabetica, "FORMA", "#NAME", {220, 10, 200, 24}),
                               extension->GetIdentificador());
    Pon(formulario, ctBoton, "ACEPTAR", "\"Aceptar\"", {10, 350, 100, 28});
    SetFormularioSubcontrol(Nuevo(Pon(formulario, ctSeparadorDeFormularios, "TABS", "", {10, 50, 400, 200}),
                                  moSubcontrol, "REPARTO", "Reparto"),
                            Ref(m_caja, moFormulario, "CLIENTE_REPARTO"));
    const auto dialogo =
        Abre(id.constData(), "CLIENTES", m_otro->LeeUna("CLIENTES", "ID", cliente).GetRegistro().GetDir());
    QVERIFY(dialogo);
    if (codigo != cliente)
        Teclea("CODIGO", codigo);
    Teclea("NOMBRE", "Bar Junto " + cliente);
    Teclea("FORMA", "Al contado " + cliente);
    Teclea("TABS.REPARTO.HORARIO", "De 8 a 10");
    Pulsa("ACEPTAR");
    QTRY_VERIFY2(!dialogo->isVisible(), qPrintable(m_mensajes.join(QChar(124))));
    QCOMPARE(m_mensajes.join('|'), QString());
    const Ficha guardada = m_otro->LeeUna("CLIENTES", "ID", codigo);
    QCOMPARE(guardada.Texto("NAME"), "Bar Junto " + cliente);
    QCOMPARE(m_otro->LeeUna("REPARTOS", "ID", codigo).Texto("HORARIO"), QString("De 8 a 10"));
    // When the code changes from 41 to 776, the delivery has to move along: one under 776 and none
    // under 41. With the code unchanged there is still one.
    QCOMPARE(m_otro->Lee("REPARTOS", "ID", cliente).size(), int(codigo == cliente));
    // Looked up through the pointer of the stored customer: the same record must have taken the
    // new name.
    QCOMPARE(m_otro->LeeUna("FORMAS_PAGO", "ID", guardada.Texto("FORMA_PAGO")).Texto("NAME"), "Al contado " + cliente);
}

void tst_partes_formulario::loQueNoGuardaUnaPaginaSeDice()
{
    ZCMapObjeto* pagina = Formulario("PAGINA_PAGO", "CLIENTES");
    // The extension belongs to the page alone. The form around it knows nothing of this record,
    // and still has to pass on why it was not stored.
    ZCMapObjeto* extension = pagina->NewObjeto(moFichaExtension);
    SetCampoPunteroFichaExtension(extension, Id("FORMA_PAGO"));
    SetFlagsModificacionFichaExtension(extension, extModificacion);
    SetIDFichaExtensionControl(Pon(pagina, ctEdicionAlfabetica, "FORMA", "#NAME", {10, 10, 200, 24}),
                               extension->GetIdentificador());
    ZCMapObjeto* formulario = Formulario("CON_PAGO", "CLIENTES");
    Pon(formulario, ctBoton, "ACEPTAR", "\"Aceptar\"", {10, 350, 100, 28});
    SetFormularioSubcontrol(
        Nuevo(Pon(formulario, ctSeparadorDeFormularios, "TABS", "", {10, 50, 400, 200}), moSubcontrol, "PAGO", "Pago"),
        pagina->GetFullID());
    const auto dialogo = Abre("CON_PAGO", "CLIENTES", 6);
    QVERIFY(dialogo);
    Teclea("TABS.PAGO.FORMA", "A convenir");
    // Somebody else changes and confirms the same record after the user has typed his own text and
    // before he accepts.
    Ficha forma = m_otro->LeeUna("FORMAS_PAGO", "ID", m_otro->LeeUna("CLIENTES", "ID", "6").Texto("FORMA_PAGO"));
    m_otro->Bloquea(forma);
    m_otro->Modifica(forma.Pon("NAME", "Al recibirlo"));
    m_otro->Confirma();
    Pulsa("ACEPTAR");
    QTRY_COMPARE(m_mensajes.size(), 1);
    // The message must name what the other one wrote, and the dialog must stay open so that the
    // typed text is not lost.
    QVERIFY2(m_mensajes.first().contains("Al recibirlo") && dialogo->isVisible(), qPrintable(m_mensajes.first()));
    // Now that he has been told, a second try writes over the other change.
    Pulsa("ACEPTAR"); // he insists
    QTRY_VERIFY(!dialogo->isVisible());
    QCOMPARE(m_otro->LeeUna("FORMAS_PAGO", "ID", forma.Texto("ID")).Texto("NAME"), QString("A convenir"));
}

void tst_partes_formulario::unSubformularioCanceladoNoDejaNada()
{
    ZCMapObjeto* detalle = Formulario("DETALLE");
    Pon(detalle, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    ZCMapObjeto* formulario = Formulario("CON_DETALLE");
    Pon(formulario, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    ZCMapObjeto* boton = Pon(formulario, ctBoton, "MAS", "\"Más\"", {10, 50, 100, 28});
    SetComandoControl(boton, cmdSubformularioModal);
    SetIdObjetoComandoControl(boton, Total(detalle));
    const auto dialogo = Abre("CON_DETALLE", "ARTICULOS", 3);
    QVERIFY(dialogo);
    const QString antes = Control<QLineEdit>("NOMBRE")->text();
    // Cancelling comes first, as it must leave the field as it was; the second round starts from
    // the same text.
    for (const bool acepta : {false, true}) {
        // Set up before the button is pressed, because Pulsa does not return while the modal form
        // is open. The timer fires in that form's own event loop.
        QTimer::singleShot(0, this, [this, antes, acepta] {
            auto* modal = qobject_cast<ZCFormularioDlg*>(qApp->activeModalWidget());
            QVERIFY(modal);
            auto* hijo = qobject_cast<ZCPVControlFormulario*>(modal->GetPVC());
            auto* nombre = qobject_cast<QLineEdit*>(hijo->GetControl(Id("NOMBRE")));
            QCOMPARE(nombre->text(), antes);
            QTest::keyClicks(nombre, "+");
            if (acepta)
                hijo->accept();
            else
                modal->close();
        });
        Pulsa("MAS");
        // After cancelling the text equals `antes`, and after accepting it has the "+" as well;
        // the record must count as changed only in the second case.
        QCOMPARE(Control<QLineEdit>("NOMBRE")->text() == antes, !acepta);
        QCOMPARE(m_formulario->isRegisterModified(), acepta);
    }
    QVERIFY(dialogo->isVisible());
    m_formulario->DescartaCambios();
}

/// Whoever clicks elsewhere does not cancel.
void tst_partes_formulario::unoDesplegadoTampoco()
{
    ZCMapObjeto* detalle = Formulario("DESPLEGADO");
    Pon(detalle, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    SetComandoControl(Pon(detalle, ctBoton, "DEJA", "\"Cancelar\"", {10, 50, 100, 28}), cmdCancelar);
    ZCMapObjeto* formulario = Formulario("CON_DESPLEGADO");
    Pon(formulario, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    ZCMapObjeto* boton = Pon(formulario, ctBoton, "MAS", "\"Más\"", {10, 50, 100, 28});
    SetComandoControl(boton, cmdSubformularioPopup);
    SetIdObjetoComandoControl(boton, Total(detalle));
    const auto dialogo = Abre("CON_DESPLEGADO", "ARTICULOS", 3);
    QVERIFY(dialogo);
    const QString antes = Control<QLineEdit>("NOMBRE")->text();
    // "elsewhere" has to be the last: it keeps the change, and each round expects to find the
    // first text on opening.
    for (const char* como : {"button", "Escape", "elsewhere"}) {
        Pulsa("MAS");
        QWidget* abierto = QApplication::activePopupWidget();
        QVERIFY(abierto);
        auto* hijo = abierto->findChild<ZCPVControlFormulario*>();
        auto* nombre = qobject_cast<QLineEdit*>(hijo->GetControl(Id("NOMBRE")));
        QCOMPARE(nombre->text(), antes);
        QTest::keyClicks(nombre, "+");
        // Compared as a QString, because two const char* would compare their addresses and not
        // their letters.
        if (como == QString("button"))
            qobject_cast<QAbstractButton*>(hijo->GetControl(Id("DEJA")))->click();
        else if (como == QString("Escape"))
            QTest::keyClick(nombre, Qt::Key_Escape);
        else
            abierto->hide();
        QTRY_VERIFY(!abierto->isVisible());
        const bool queda = como == QString("elsewhere");
        // What the popup leaves behind may arrive after it has been hidden, so the text is waited
        // for before the record is looked at.
        QTRY_COMPARE(Control<QLineEdit>("NOMBRE")->text() == antes, !queda);
        QCOMPARE(m_formulario->isRegisterModified(), queda);
    }
    m_formulario->DescartaCambios();
}

void tst_partes_formulario::unArbolMuestraFichasYLasEdita()
{
    ZCMapObjeto* formulario = Formulario("CON_ARBOL");
    Pon(formulario, ctTreeWidget, "ARBOL", "", {10, 10, 400, 300});
    const auto dialogo = Abre("CON_ARBOL", "ARTICULOS", 5);
    QVERIFY(dialogo);
    auto* arbol = Control<QTreeWidget>("ARBOL");
    QVERIFY(arbol);

    // The tree and the record are lent to the script. newQObject leaves their ownership in C++ by
    // default, so the engine does not delete them.
    QScriptEngine motor;
    motor.globalObject().setProperty("arbol", motor.newQObject(arbol));
    ZRegister registro(qobject_cast<ZCProcesadorFicha*>(m_formulario->GetProcesadorInterno()));
    motor.globalObject().setProperty("ficha", motor.newQObject(&registro));
    // The pattern tells the tree which table its items come from, which field fills each column,
    // and which forms create, edit and delete them. The record goes under a plain item, "Lo de
    // hoy", and becomes the current one for the actions further on.
    motor.evaluate("arbol.setHeaderLabels(['Nombre', 'Precio']);"
                   "var patron = arbol.createItemRegPattern();"
                   "patron.setTable('ribera.zcd/ARTICULOS');"
                   "patron.setNewRecordForm('ribera.zca/ARTICULO');"
                   "patron.setEditForm('ribera.zca/ARTICULO');"
                   "patron.setDeleteForm('ribera.zca/ARTICULO');"
                   "patron.setIdFieldText(1, 'PRECIO');"
                   "patron.setIdFieldText(0, 'NAME');"
                   "patron.setForegroundColor(1, 0, 0, 160);"
                   "var grupo = arbol.addTopLevelItem();"
                   "grupo.setText(0, 'Lo de hoy');"
                   "var item = grupo.addChildRegister(ficha, patron);"
                   "grupo.setExpanded(true);"
                   "arbol.setCurrentItem(item, 0);");
    // A failing script throws nothing in C++, so it has to be asked.
    QVERIFY2(!motor.hasUncaughtException(), qPrintable(motor.uncaughtException().toString()));
    QCOMPARE(motor.evaluate("patron.columnCount()").toInt32(), 2);
    QCOMPARE(motor.evaluate("item.parentItem().text(0)").toString(), QString("Lo de hoy"));
    QTreeWidgetItem* const grupo = arbol->topLevelItem(0);
    QCOMPARE(grupo->child(0)->text(0), registro.fieldToString("NAME"));
    Foto(dialogo.get(), "arbol");

    // Says beforehand what to do in the next modal form, because the call that opens it does not
    // return until the form closes.
    const auto enSuFormulario = [](const std::function<void(ZCPVControlFormulario&)>& haz) {
        CuandoPregunte([haz](QWidget* modal) {
            haz(*qobject_cast<ZCPVControlFormulario*>(qobject_cast<ZCFormularioDlg*>(modal)->GetPVC()));
        });
    };
    const auto pon = [](ZCPVControlFormulario& f, const char* control, const char* texto) {
        auto* editor = qobject_cast<QLineEdit*>(f.GetControl(Id(control)));
        editor->selectAll();
        QTest::keyClicks(editor, texto);
    };
    enSuFormulario([&](ZCPVControlFormulario& f) {
        pon(f, "NAME", "Del arbol");
        f.accept();
    });
    // Activating the item opens its edit form, which the lambda above fills in and accepts. On
    // return both the item and the database must have the new name.
    emit arbol->itemActivated(grupo->child(0), 0);
    QCOMPARE(grupo->child(0)->text(0), QString("Del arbol"));
    QCOMPARE(m_otro->Lee("ARTICULOS", "NAME", "Del arbol").size(), 1);

    enSuFormulario([&](ZCPVControlFormulario& f) {
        pon(f, "ID", "ARBOL1");
        pon(f, "NAME", "Otro del arbol");
        f.accept();
    });
    // The actions of the tree are found by their standard shortcut, so the test depends neither on
    // their order nor on their texts.
    const auto ordena = [arbol](QKeySequence::StandardKey tecla) {
        for (QAction* accion : arbol->actions()) {
            if (accion->shortcut() == QKeySequence(tecla))
                accion->trigger();
        }
    };
    // The current item is a record of the group, and the new one must appear beside it and not
    // below it.
    ordena(QKeySequence::New);
    QCOMPARE(grupo->childCount(), 2);
    QCOMPARE(grupo->child(1)->text(0), QString("Otro del arbol"));

    arbol->setCurrentItem(grupo->child(1));
    // A cancelled deletion leaves both records, and a confirmed one leaves the first. The other
    // order would have nothing left to cancel.
    for (const bool elimina : {false, true}) {
        enSuFormulario([elimina](ZCPVControlFormulario& f) { elimina ? f.eliminate() : f.cancel(); });
        ordena(QKeySequence::Delete);
        QCOMPARE(grupo->childCount(), elimina ? 1 : 2);
    }
    QCOMPARE(m_otro->Lee("ARTICULOS", "ID", "ARBOL1").size(), 0);
    QCOMPARE(m_mensajes, QStringList());
}

void tst_partes_formulario::unaFichaEnlazadaSeLocaliza()
{
    ZCMapObjeto* formulario = Formulario("CON_LOCALIZADOR", "FACTURAS");
    Pon(formulario, ctEdicionAlfabetica, "CLIENTE", "#CLIENTE.NAME", {10, 10, 200, 24});
    ZCMapObjeto* boton = Pon(formulario, ctBoton, "LOCALIZAR", "\"Localizar\"", {10, 50, 100, 28});
    SetComandoControl(boton, cmdLocalizarMaestro);
    // The command fills this field, a pointer to the customer that is found, and the control shows
    // the name through it.
    SetIDCampoComandoControl(boton, Id("CLIENTE"));
    SetIdObjetoComandoControl(boton, Total(m_caja, moLocalizador, "CLIENTES"));
    const auto dialogo = Abre("CON_LOCALIZADOR", "FACTURAS", 0);
    QVERIFY(dialogo);
    QString buscado;
    for (const Ficha& cliente : m_otro->Lee("CLIENTES", "NAME")) {
        // Takes only names that survive the removal of whatever is not plain ASCII. "Café de la
        // Plaza" would lose its é, no longer match and be passed over. The last one that fits is
        // used.
        if (cliente.Texto("NAME") ==
            QString::fromLatin1(cliente.Texto("NAME").toLatin1()).remove(QRegularExpression("[^ -~]")))
            buscado = cliente.Texto("NAME"); // keys are plain
    }
    // Set before the button is pressed, since the locator is modal and holds up Pulsa until a
    // customer has been chosen.
    CuandoPregunte([buscado](QWidget* modal) {
        auto* linea = modal->findChild<QLineEdit*>();
        QTest::keyClicks(linea, buscado);
        Foto(modal, "localizador");
        QTest::keyClick(linea, Qt::Key_Return);
    });
    Pulsa("LOCALIZAR");
    QCOMPARE(Control<QWidget>("CLIENTE")->property("text").toString(), buscado);
    QVERIFY(m_formulario->isRegisterModified());
    m_formulario->DescartaCambios();
}

void tst_partes_formulario::unScriptDaLasFichasEntreLasQueSeElige()
{
    ZCMapObjeto* formulario = Formulario("BUSCADOR");
    ZCMapObjeto* control = Pon(formulario, ctDataCatcherEdit, "BUSCA", "", {10, 10, 300, 26});
    // The control looks for customers by NAME, although the form itself is on an article.
    SetTablaApuntadaControl(control, Ref(m_caja, moTabla, "CLIENTES"));
    SetIDCampoDeLaTablaApuntadaControl(control, Id("NAME"));
    SetIDObjetoPVCListaControl(control, Total(m_caja, moRejilla, "CLIENTES"));
    const auto dialogo = Abre("BUSCADOR", "ARTICULOS", 1);
    QVERIFY(dialogo);
    auto* busca = Control<ZDataCatcherEdit>("BUSCA");
    QVERIFY(busca && busca->hasListDataView() && !busca->hasRegisterList());
    // Reads the customer directly by his number, so what is expected does not come from the
    // control under test. It gives an empty text when there is no such record.
    const auto nombre = [this](zdir n) {
        const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
        QString texto;
        if (ficha->Leer(n))
            ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id("NAME")), texto);
        return texto;
    };
    // Builds the list as a script would hand it over. Both objects are gone when this returns, so
    // the searches below also show that the control does not depend on them afterwards.
    const auto da = [&](const char* tabla, const QVector<zdir>& fichas) {
        ZCProcesadorListaClient lista(m_cliente->NuevaFicha(tabla).release());
        ZCTabladir suyas;
        suyas.SetDirs(fichas);
        lista.SetTabladir(suyas);
        ZCZintraRegisterListObjectForScript deScript(&lista);
        busca->setRegisterList(&deScript);
    };
    // A list of invoices does not suit a control that looks for customers, and must not be taken.
    da("FACTURAS", {1});
    QVERIFY(!busca->hasRegisterList());
    da("CLIENTES", {5, 2, 9});
    QVERIFY(busca->hasRegisterList());

    // The arrows go through them, in their order, and only they are found.
    busca->setFocus();
    // Neither ascending nor descending, so walking the table in its own order would not pass.
    for (const zdir n : {5u, 2u, 9u}) {
        QTest::keyClick(busca, Qt::Key_Down, Qt::ControlModifier);
        QCOMPARE(busca->text(), nombre(n));
    }
    const auto escribe = [busca](const QString& texto) {
        auto* linea = busca->findChild<QLineEdit*>();
        linea->selectAll();
        // Simulated keys cannot type accents, so the text arrives as if from an input method. The
        // control then has to be told that the editing is over, as the focus does not leave it.
        QInputMethodEvent conAcentos;
        conAcentos.setCommitString(texto);
        QCoreApplication::sendEvent(linea, &conAcentos);
        busca->onEditingFinished();
    };
    // The beginning of the name is enough to find a customer who is in the list.
    escribe(nombre(2).left(12));
    QCOMPARE(busca->GetFicha()->GetDir(), 2u);
    escribe(nombre(3));
    // Customer 3 exists but is not in the list, so nothing is found and the number is 0. Once the
    // list is cancelled the same text finds him.
    QCOMPARE(busca->GetFicha()->GetDir(), 0u);
    busca->cancelRegisterList();
    escribe(nombre(3));
    QCOMPARE(busca->GetFicha()->GetDir(), 3u);
}

void tst_partes_formulario::lasPaginasSeAlcanzanConElTeclado_data()
{
    QTest::addColumn<int>("tipo");
    QTest::newRow("pestañas") << int(ctSeparadorDeFormularios);
    QTest::newRow("caja") << int(ctCajaDeFormularios);
}

void tst_partes_formulario::lasPaginasSeAlcanzanConElTeclado()
{
    QFETCH(int, tipo);
    const QByteArray id = "TECLADO" + QByteArray::number(tipo);
    ZCMapObjeto* pagina = Formulario((id + "P").constData());
    Pon(pagina, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    ZCMapObjeto* formulario = Formulario(id.constData());
    ZCMapObjeto* tabs = Pon(formulario, EMITipoControl(tipo), "TABS", "", {10, 10, 400, 300});
    // The three pages use the same form, so only the tab control can tell which one is in front.
    for (const char* sub : {"UNA", "DOS", "TRES"})
        SetFormularioSubcontrol(Nuevo(tabs, moSubcontrol, sub, sub), pagina->GetFullID());
    const auto dialogo = Abre(id.constData(), "ARTICULOS", 1);
    QVERIFY(dialogo);
    Control<QWidget>("TABS.UNA.NOMBRE")->setFocus();
    // Starts in UNA, goes forward twice, and the third press comes round to the first page again.
    for (const char* sub : {"DOS", "TRES", "UNA"}) {
        // Sent to whatever has the focus at that moment: after each step it should be in the new
        // page, and a focus left in a hidden one would fail below.
        QTest::keyClick(qApp->focusWidget(), Qt::Key_Tab, Qt::ControlModifier);
        QVERIFY2(m_formulario->IsActivatedSubFormulario(Id("TABS"), Id(sub)), sub);
        QVERIFY(qApp->focusWidget() && qApp->focusWidget()->isVisible());
    }
}

void tst_partes_formulario::loPorCorregirPasaDelante_data()
{
    lasPaginasSeAlcanzanConElTeclado_data();
    // A stack has no tabs or headings to press, so its pages come forward only when the form
    // brings them.
    QTest::newRow("pila") << int(ctPilaDeFormularios);
}

/// Who is told to correct a date, or is led to a field, sees it, also where pages lie in pages.
void tst_partes_formulario::loPorCorregirPasaDelante()
{
    QFETCH(int, tipo);
    const QByteArray id = "DELANTE" + QByteArray::number(tipo);
    // Adds to a form the control TABS with two pages: UNA, a simple one made here, and DOS, the
    // form that is passed in. Used twice, it puts pages within pages, and the date ends up at
    // TABS.DOS.TABS.DOS.ALTA.
    const auto paginas = [&](ZCMapObjeto* formulario, EMITipoControl como, ZCMapObjeto* segunda) {
        ZCMapObjeto* control = Pon(formulario, como, "TABS", "", {10, 40, 400, 250});
        ZCMapObjeto* primera =
            Formulario((formulario->GetIdentificador().GetTexto() + "_1").toLatin1().constData(), "CLIENTES");
        Pon(primera, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
        SetFormularioSubcontrol(Nuevo(control, moSubcontrol, "UNA", "Una"), primera->GetFullID());
        SetFormularioSubcontrol(Nuevo(control, moSubcontrol, "DOS", "Dos"), segunda->GetFullID());
    };
    // Built from the inside out, because each page needs the full identifier of the form that it
    // shows.
    ZCMapObjeto* alta = Formulario((id + "_ALTA").constData(), "CLIENTES");
    Pon(alta, ctEdicionFecha, "ALTA", "#ALTA", {10, 10, 200, 24});
    ZCMapObjeto* dentro = Formulario((id + "_DENTRO").constData(), "CLIENTES");
    paginas(dentro, EMITipoControl(tipo), alta);
    ZCMapObjeto* formulario = Formulario(id.constData(), "CLIENTES");
    paginas(formulario, ctSeparadorDeFormularios, dentro);
    Pon(formulario, ctBoton, "ACEPTAR", "\"Aceptar\"", {10, 350, 100, 28});
    SetComandoControl(Pon(formulario, ctBoton, "IR", "\"Ir\"", {120, 350, 100, 28}), cmdEjecutarManejador);
    Maneja(formulario, sgBotonPulsado, "IR", "VA", {{ciInterfazSetFocus, {"TABS.DOS.TABS.DOS.ALTA"}, {}}});
    const auto dialogo = Abre(id.constData(), "CLIENTES", 6);
    QVERIFY(dialogo);
    auto* fecha = Control<QWidget>("TABS.DOS.TABS.DOS.ALTA");
    QVERIFY(fecha);
    // IR leads to the date through the handler, and an impossible day is typed there. ACEPTAR then
    // has to complain and lead back to it, and a good day is typed.
    for (const char* boton : {"IR", "ACEPTAR"}) {
        m_formulario->ActivateSubFormulario(Id("TABS"), Id("UNA"));
        // Both levels return to their first page, so the form has to bring forward the outer page
        // and the inner one.
        qobject_cast<ZCPVControlFormulario*>(m_formulario->GetControlPVC("TABS.DOS"))
            ->ActivateSubFormulario(Id("TABS"), Id("UNA"));
        QVERIFY(!fecha->isVisible());
        Pulsa(boton);
        QTRY_VERIFY2(fecha->isVisible() && fecha->isAncestorOf(qApp->focusWidget()), boton);
        // What is typed next takes the place of what is there.
        QTest::keyClicks(qApp->focusWidget(), boton == QString("IR") ? "31/02/2026" : "28/02/2026");
    }
    // Only the impossible date has been complained of; going to a field says nothing.
    QCOMPARE(m_mensajes.size(), 1);
    Pulsa("ACEPTAR");
    QTRY_VERIFY(!dialogo->isVisible());
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "6").Fecha("ALTA"), QDate(2026, 2, 28));

    // By a clock, say, while he is at work in another view: that stays in front.
    const auto detras = Abre(id.constData(), "CLIENTES", 6);
    // Makes the dialog an ordinary widget, so that it can live in a tab beside another view.
    detras->setWindowFlags(Qt::Widget);
    QTabWidget vistas;
    vistas.addTab(new QLineEdit, "Otra");
    vistas.addTab(detras.get(), "Esta");
    vistas.show();
    // The button lies in a tab that is not in front, where a mouse click would not reach it, so it
    // is pressed from code.
    Control<QAbstractButton>("IR")->click();
    QCoreApplication::processEvents();
    QCOMPARE(vistas.currentIndex(), 0);
    vistas.setCurrentIndex(1);
    // Inside its own view the form has brought the date forward, although it left the outer tabs
    // alone.
    QVERIFY(Control<QWidget>("TABS.DOS.TABS.DOS.ALTA")->isVisible());
    // vistas was declared after `detras` and is destroyed first, along with its children. Taking
    // the dialog out and leaving it without a parent means that only the unique_ptr deletes it.
    vistas.removeTab(1);
    detras->setParent(nullptr);
}

QTEST_MAIN(tst_partes_formulario)
#include "tst_partes_formulario.moc"
