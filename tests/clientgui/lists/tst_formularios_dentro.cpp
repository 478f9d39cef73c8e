/*
 * Tries forms that stand inside other views (blocks, multi-views, multi-panels, cards, other
 * forms) for what happens to typed text on accepting, cancelling, deleting, closing or moving on.
 * initTestCase() builds an inner form, its containers and the forms around them. Tests open these
 * with Abre() or AbreFormulario(), reach the inner form through Dentro(), answer questions with
 * Contesta() and check through m_otro what was stored. Map objects stay for the whole run and some
 * tests use those of earlier ones, so the order of the slots counts; the customers that tests add
 * are deleted again, because their codes are reused.
 */
#include "basegui/display/ZCPaginadorToolbar.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/qml/ZCPVControlFormularioQML.h"
#include "clientgui/lists/containers/ZCPVControlAlternadorLista.h"
#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/kinds/AlternadorLista.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/FormularioQML.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/Proceso.h"
#include "core/values/NombrePath.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QAbstractButton>
#include <QGraphicsProxyWidget>
#include <QGraphicsView>
#include <QLineEdit>
#include <QMessageBox>

// ID of the customer that tests add. The process UNA loads the record with this ID, so a test that
// opens a form fed by UNA stores the customer first.
static const char* const codigo = "90000";

// Makes the same name when a form is built and when it is opened: a type with the number 7 in
// EnPagina gives FUERA_7_1.
static QByteArray IdFuera(EMITipoMapObjeto tipo, int donde)
{
    return "FUERA_" + QByteArray::number(tipo) + '_' + QByteArray::number(donde);
}

/// A form within another view: its buttons do what they say, and nothing that was typed is lost or kept in silence.
class tst_formularios_dentro : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void loTecleadoSeGuardaOSeDeja_data();
    void loTecleadoSeGuardaOSeDeja();
    void unaNuevaEntraEnSuLista_data();
    void unaNuevaEntraEnSuLista();
    void laTarjetaSigueASuLista_data();
    void laTarjetaSigueASuLista();
    void unaNuevaPasaALaOtraVista_data();
    void unaNuevaPasaALaOtraVista();
    void unaPaginaPreguntaSiSePierde();
    void unaFichaEnDosPaneles();
    void enUnaTransaccionPreguntaQuienLaEmpezo(); // with the forms of the test before
    void bajoUnBloqueoSuFilaYSuFormulario_data();
    void bajoUnBloqueoSuFilaYSuFormulario();
    void entrarEnUnaFilaNoAceptaElFormulario_data();
    void entrarEnUnaFilaNoAceptaElFormulario();
    void lasElegidasSonDeLaVista_data();
    void lasElegidasSonDeLaVista();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    enum EDonde { Sola, EnPagina, EnFicha }; ///< in a form without a record, or of another one
    /// A form of the solution; one with a record on this one, or the first.
    ZCPVControl* AbreFormulario(const QByteArray& id, const char* tabla = "ARTICULOS", zdir ficha = 0);
    // True once the inner form is in sight with a record in it; false if the view does not open or
    // no record comes in time.
    bool Abre(EMITipoMapObjeto tipo, EDonde);
    ZCPVControlFormulario* Dentro() const;
    /// How many questions there were.
    int Contesta(bool si, const std::function<void()>& haz);

    // The objects that tests add go into this box and stay there until the run ends, so a name is
    // made once or differs from row to row.
    ZCMapCaja* m_caja = nullptr;
    // Becomes null when its window is destroyed.
    QPointer<ZCPVControl> m_vista;
};

void tst_formularios_dentro::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    const ZCMapObjeto* clientes = Busca(m_caja, moTabla, "CLIENTES");
    // The inner form on which most tests work: two fields of the customer, and buttons of its own
    // that are not to be confused with those of the form around it.
    Formulario dentro(m_caja, "DENTRO", "Dentro", "CLIENTES", "LOGO", 360, Formulario::Alto(2));
    dentro.Columna(16, 16, 80, 240);
    dentro.Campo("#NAME");
    dentro.Campo("#DIRECCION");
    dentro.Botones();
    // Hands on the record it starts from. Between a list and a form it makes the form show the
    // current customer.
    ZCMapObjeto* este = Nuevo(m_caja, moProceso, "ESTE", "Este", clientes);
    SetTipoOrigenProceso(este, odFicha);
    SetTablaDestinoProceso(este, clientes->GetFullID());
    SetTipoDestinoProceso(este, odFicha);
    PonPasos(este, {{ciAddFichaSalida, {}, {}}});

    ZCMapObjeto* bloc = Nuevo(m_caja, moBlocFormularios, "CON_FICHA", "Bloc", clientes);
    SetFormularioBlocFormularios(bloc, dentro.Objeto()->GetFullID());
    ZCMapObjeto* vistas = Nuevo(m_caja, moMultiVista, "CON_FICHA", "Vistas", clientes);
    // Part 0 is the grid, and its process ESTE feeds the form in part 1 with the current row.
    SetIdObjetoMultiVista(vistas, 0, Total(m_caja, moRejilla, "CLIENTES"));
    SetIdProcesoMultiVista(vistas, 0, este->GetFullID());
    SetIdObjetoMultiVista(vistas, 1, Total(dentro.Objeto()));
    ZCMapObjeto* paneles = Nuevo(m_caja, moMultipanel, "CON_FICHA", "Paneles", clientes);
    SetModoMultipanel(paneles, mpaNormal);
    SetProcesoMultipanel(paneles, este->GetFullID());
    // Here ESTE gives each panel its customer, shown in the same inner form.
    SetIdObjetoPVCMultipanel(paneles, Total(dentro.Objeto()));
    ZCMapObjeto* casillero = Nuevo(m_caja, moCasillero, "CON_FICHA", "Casillero", clientes);
    SetFormularioCasillero(casillero, dentro.Objeto()->GetFullID());
    // Cards show the form as a picture until a cell is edited, which is why Abre() sends extra
    // keys for them.
    SetComandoCasillero(casillero, casEditar);
    // Has no origin: it finds the customer by the fixed ID and gives that one record, or none
    // while no such customer is stored.
    ZCMapObjeto* una = Nuevo(m_caja, moProceso, "UNA", "Una");
    SetTablaDestinoProceso(una, clientes->GetFullID());
    SetTipoDestinoProceso(una, odFicha);
    PonPasos(una, {{ciCargarLista,
                    {"CLIENTES", "ID", codigo},
                    {{ciRecorrerListaSoloLectura, {}, {{ciAddFichaSalida, {}, {}}}}}}});
    // The customers ordered by name. Tests give names that begin with "0 " to have their own
    // customer come first.
    const ZCIdentificadorTotal todos = Total(Todos(m_caja, "POR_NOMBRE", "Por nombre", "CLIENTES", "NAME"));
    // Makes two outer forms for each of the five types, ten in all. A plain form needs a single
    // record and gets it from UNA; the others get the list of customers.
    for (const EMITipoMapObjeto tipo : {moBlocFormularios, moMultiVista, moMultipanel, moCasillero, moFormulario}) {
        const QList<ZCIdentificadorTotal> cadena =
            tipo == moFormulario ? QList<ZCIdentificadorTotal>{Total(una), Total(dentro.Objeto())}
                                 : QList<ZCIdentificadorTotal>{todos, Total(m_caja, tipo, "CON_FICHA")};
        for (const EDonde donde : {EnPagina, EnFicha}) {
            // In EnFicha the outer form has an article as its record; in EnPagina it has no table
            // and so no record.
            Formulario fuera(m_caja, IdFuera(tipo, donde).constData(), "Fuera",
                             donde == EnFicha ? "ARTICULOS" : nullptr, "LOGO", 900, 460);
            fuera.Vista("VISTA", {0, 0, 900, 420}, cadena);
            fuera.Botones(false);
        }
    }
}

ZCPVControl* tst_formularios_dentro::AbreFormulario(const QByteArray& id, const char* suya, zdir ficha)
{
    // Replaces the window of the test before, which destroys the views in it.
    m_ventana = std::make_unique<QWidget>();
    const ZCMapObjeto* formulario = m_caja->GetObjeto(moFormulario, Id(id.constData()));
    std::unique_ptr<ZCProcesador> procesador;
    ZCIdentificadorRef tabla;
    // The form itself tells whether it starts from a record. If so, one has to be read before the
    // form is made: the one asked for or, with 0, the first by ID.
    if (formulario->GetOrigen(tabla) == odFicha) {
        std::unique_ptr<ZCClientFicha> una = m_cliente->NuevaFicha(suya);
        if (!una->Leer(ficha ? ficha : m_otro->Lee(suya, "ID").first().GetRegistro().GetDir()))
            return nullptr;
        procesador = std::make_unique<ZCProcesadorFichaClient>(std::move(una));
    } else {
        procesador = std::make_unique<ZCProcesadorSinOrigenClient>(m_cliente->GetRaiz(), formulario);
    }
    procesador->InitObjetoMain(formulario);
    // The new view takes over the processor, so the pointer gives it up here.
    ZCPVControl* vista = ZCPVControl::CrearPVC(procesador.release(), false, nullptr, m_ventana.get());
    if (!vista)
        return nullptr;
    auto* colocada = new QVBoxLayout(m_ventana.get());
    colocada->addWidget(vista);
    m_ventana->resize(920, 480);
    m_ventana->show();
    // Keys and focus go astray in a window that is not active, so a window that does not become
    // active counts as not opened.
    return QTest::qWaitForWindowActive(m_ventana.get()) ? vista : nullptr;
}

bool tst_formularios_dentro::Abre(EMITipoMapObjeto tipo, EDonde donde)
{
    // Alone, the container is opened directly on the customers by name; otherwise m_vista is the
    // outer form and the container is somewhere in it.
    m_vista = donde == Sola ? Muestra<ZCPVControl>(tipo, "CON_FICHA", "CLIENTES", "NAME")
                            : AbreFormulario(IdFuera(tipo, donde));
    if (!m_vista)
        return false;
    if (tipo == moCasillero) {
        QWidget* casillas = m_ventana->findChild<QTableView*>();
        casillas->setFocus();
        // Goes to the first card, where the test's customer is, and opens its cell.
        QTest::keyClick(casillas, Qt::Key_Home, Qt::ControlModifier);
        QTest::keyClick(casillas, Qt::Key_F2);
    }
    // The record arrives after the form, so a form with no record yet is not enough.
    return QTest::qWaitFor([this] { return Dentro() && Dentro()->GetDir(); });
}

ZCPVControlFormulario* tst_formularios_dentro::Dentro() const
{
    // Looked up anew at each call, since views may replace their form at any time. Gives the first
    // visible form with the identifier DENTRO, or null when there is none.
    QList<ZCPVControlFormulario*> formularios = m_ventana->findChildren<ZCPVControlFormulario*>();
    // Widgets shown in a graphics scene are not children of the window and findChildren() misses
    // them, so the proxies in each scene are searched as well.
    for (const QGraphicsView* escena : m_ventana->findChildren<QGraphicsView*>())
        for (QGraphicsItem* item : escena->scene()->items(Qt::AscendingOrder))
            if (const auto* panel = qobject_cast<QGraphicsProxyWidget*>(item->toGraphicsObject());
                panel && panel->widget())
                formularios += panel->widget()->findChildren<ZCPVControlFormulario*>();
    for (ZCPVControlFormulario* formulario : qAsConst(formularios))
        if (formulario->isVisible() && formulario->GetFormulario()->GetIdentificador() == Id("DENTRO"))
            return formulario;
    return nullptr;
}

int tst_formularios_dentro::Contesta(bool si, const std::function<void()>& haz)
{
    int preguntas = 0;
    QTimer contesta;
    // A message box holds up haz() until it is answered, so the timer answers from within the
    // box's own event loop. Modal widgets that are not message boxes are left alone and not
    // counted.
    connect(&contesta, &QTimer::timeout, this, [&] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (!pregunta)
            return;
        ++preguntas;
        // A question offers either Yes and No or Save and Discard; the button that is missing
        // comes back null and the other pair is used.
        QAbstractButton* boton = pregunta->button(si ? QMessageBox::Yes : QMessageBox::No);
        (boton ? boton : pregunta->button(si ? QMessageBox::Save : QMessageBox::Discard))->click();
    });
    contesta.start(5);
    haz();
    // Lets work that haz() has left behind run while the timer can still answer for it.
    QCoreApplication::processEvents();
    return preguntas;
}

void tst_formularios_dentro::loTecleadoSeGuardaOSeDeja_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("donde");
    const std::pair<const char*, EMITipoMapObjeto> vistas[] = {{"form", moFormulario},
                                                               {"block", moBlocFormularios},
                                                               {"multi-view", moMultiVista},
                                                               {"multi-panel", moMultipanel},
                                                               {"cards", moCasillero}};
    for (const auto& [nombre, tipo] : vistas) {
        // There is no plain form called CON_FICHA, so the type moFormulario has no row on its own:
        // four types with three rows and one with two make 14.
        if (tipo != moFormulario)
            QTest::newRow(nombre) << int(tipo) << int(Sola);
        QTest::newRow((QByteArray(nombre) + " in a form").constData()) << int(tipo) << int(EnPagina);
        QTest::newRow((QByteArray(nombre) + " in a record's form").constData()) << int(tipo) << int(EnFicha);
    }
}

void tst_formularios_dentro::loTecleadoSeGuardaOSeDeja()
{
    QFETCH(int, tipo);
    QFETCH(int, donde);
    // One customer goes through the whole list of cases. Each case types its own title as the
    // name, so the stored name tells which case wrote last.
    Ficha nueva = m_otro->Nueva("CLIENTES");
    nueva.Pon("ID", codigo).Pon("NAME", "0 before");
    m_otro->Agrega(nueva);
    m_otro->Confirma();
    // Looks for the record by its position in the table, because the name changes from case to
    // case and the record may have been deleted.
    const auto guardado = [&] {
        for (Ficha& ficha : m_otro->Lee("CLIENTES", "ID"))
            if (ficha.GetRegistro().GetDir() == nueva.GetRegistro().GetDir())
                return ficha.Texto("NAME");
        return QString("gone");
    };
    // Asks the view whether it may close and puts the answer into words, as in "1 questions" or,
    // when it refuses, "1 questions, stays".
    const auto cierra = [&](bool si) {
        bool puede = false;
        const int preguntas = Contesta(si, [&] { puede = m_vista->PuedeCerrarse(); });
        return QString("%1 questions%2").arg(preguntas).arg(puede ? "" : ", stays");
    };
    // Presses a button of the inner form and says Yes to what is asked.
    const auto pulsa = [&](const char* boton) {
        return Contesta(true, [&] { qobject_cast<QAbstractButton*>(Dentro()->GetControl(boton))->click(); });
    };
    // Presses ACEPTAR of the outer form, then asks to close. "1 and 0 questions" means that it
    // asked once about the inner form and had nothing left to ask.
    const auto pulsaFuera = [&](bool si) {
        auto* fuera = qobject_cast<ZCPVControlFormulario*>(m_vista);
        const int preguntas =
            Contesta(si, [&] { qobject_cast<QAbstractButton*>(fuera->GetControl("ACEPTAR"))->click(); });
        return QString::number(preguntas) + " and " + cierra(false);
    };
    // Its own button, not that of the form around it.
    const auto entra = [&] {
        // Return in the inner form must store there without a question, so that closing afterwards
        // asks nothing either.
        const int preguntas = Contesta(true, [&] { QTest::keyClick(Dentro()->GetControl("NAME"), Qt::Key_Return); });
        // In a card, Return closes the cell. Elsewhere the keyboard has to stay in the name,
        // either in the control itself or in a widget within it.
        const bool bien = tipo == moCasillero
                              ? !Dentro()
                              : Dentro()->GetControl("NAME")->isAncestorOf(Dentro()->window()->focusWidget()) ||
                                    Dentro()->GetControl("NAME") == Dentro()->window()->focusWidget();
        const QString sigue = bien ? "" : ", where people do not type on";
        return QString::number(preguntas) + " and " + cierra(false) + sigue;
    };
    // que is both the title and the typed text, queda the name that must be stored afterwards,
    // visto the expected answer. The cases build on each other: "0 around, no" leaves "0 close,
    // yes" because that was the last name stored, and "0 cancel" leaves "0 accept".
    const struct
    {
        const char* que;
        std::function<QString()> haz;
        const char* queda;
        const char* visto;
    } casos[] = {
        {"0 close, no", [&] { return cierra(false); }, "0 before", "1 questions"},
        {"0 close, yes", [&] { return cierra(true); }, "0 close, yes", "1 questions"},
        {"0 around, no", [&] { return pulsaFuera(false); }, "0 close, yes", "1 and 0 questions"},
        {"0 around, yes", [&] { return pulsaFuera(true); }, "0 around, yes", "1 and 0 questions"},
        {"0 return", entra, "0 return", "0 and 0 questions"},
        {"0 accept", [&] { return pulsa("ACEPTAR"), cierra(false); }, "0 accept", "0 questions"},
        {"0 cancel", [&] { return pulsa("CANCELAR"), cierra(true); }, "0 accept", "0 questions"},
        {"0 delete",
         [&] {
             pulsa("ELIMINAR");
             // After the deletion the form may vanish or go on to another customer, so either ends
             // the wait. A plain form may also stay with no record, as UNA finds nothing more.
             QTest::qWaitFor([&] {
                 return !Dentro() || ((Dentro()->GetDir() || tipo == moFormulario) &&
                                      Dentro()->GetDir() != nueva.GetRegistro().GetDir());
             });
             // What is in sight is another one.
             const bool otra = !Dentro() || Dentro()->GetDir() != nueva.GetRegistro().GetDir();
             const bool queda = Dentro() && Dentro()->GetDir();
             // If another customer has come into sight, accepting it must neither ask anything nor
             // bring the deleted one back.
             if (queda)
                 pulsa("ACEPTAR");
             return cierra(true) + (otra && (!Dentro() || queda || tipo == moFormulario) ? "" : ", still there");
         },
         "gone", "0 questions"},
    };
    QStringList visto, espera;
    for (const auto& caso : casos) {
        // A container on its own has no form around it, so these cases do not apply.
        if (donde == Sola && QByteArray(caso.que).contains("around"))
            continue;
        // Emptied for each case, because the messages become part of its result.
        m_mensajes.clear();
        QVERIFY2(Abre(EMITipoMapObjeto(tipo), EDonde(donde)), caso.que);
        // Confirms that the customer came first and the test is about to type in the right record.
        QCOMPARE(Dentro()->GetDir(), nueva.GetRegistro().GetDir());
        auto* nombre = Dentro()->GetControl("NAME")->findChild<QLineEdit*>();
        if (!nombre)
            nombre = qobject_cast<QLineEdit*>(Dentro()->GetControl("NAME"));
        QVERIFY(nombre);
        nombre->setFocus();
        nombre->selectAll();
        QTest::keyClicks(nombre, caso.que);
        const QString dicho = caso.haz();
        // Results are gathered and compared in one go at the end, so one failure shows what became
        // of all the cases.
        visto << QStringLiteral("%1: %2, %3 %4").arg(caso.que, dicho, guardado(), m_mensajes.join('|'));
        espera << QStringLiteral("%1: %2, %3 ").arg(caso.que, caso.visto, caso.queda);
        // Destroys the window and carries out the deletions Qt has put off, so that nothing of
        // this case is still alive when the next one opens.
        m_ventana.reset();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
    // Needed when the last case did not delete the customer. Done before the comparison, which may
    // leave the function, because the next row adds the same ID again.
    if (guardado() != "gone") {
        m_otro->Bloquea(nueva);
        m_otro->Elimina(nueva);
        m_otro->Confirma();
    }
    QCOMPARE(visto.join('\n'), espera.join('\n'));
}

void tst_formularios_dentro::unaNuevaEntraEnSuLista_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<bool>("deUnCliente");
    QTest::newRow("block") << int(moBlocFormularios) << false;
    QTest::newRow("multi-view") << int(moMultiVista) << false;
    // Here the list depends on the record of the outer form, a customer who has no invoices yet.
    QTest::newRow("block of his invoices in a customer's form") << int(moBlocFormularios) << true;
}

/// On the first day the list is empty. What people write next is a change of the first one, and they see that.
void tst_formularios_dentro::unaNuevaEntraEnSuLista()
{
    QFETCH(int, tipo);
    QFETCH(bool, deUnCliente);
    // Table and field follow the row of data, so that the steps below serve both customers and
    // invoices.
    const char* const tabla = deUnCliente ? "FACTURAS" : "CLIENTES";
    const char* const campo = deUnCliente ? "NIF" : "NAME";
    Ficha cliente = m_otro->Nueva("CLIENTES");
    if (deUnCliente) {
        // An invoice form with one field, set in a block, set in a customer's form. The process in
        // the chain gives the invoices of that customer, none at first.
        Formulario suya(m_caja, "SU_FACTURA", "Factura", "FACTURAS", "LOGO", 360, Formulario::Alto(1));
        suya.Columna(16, 16, 80, 240);
        suya.Campo("#NIF");
        suya.Botones();
        ZCMapObjeto* bloc = Nuevo(m_caja, moBlocFormularios, "SUS_FACTURAS", "Facturas", Busca(m_caja, moTabla, tabla));
        SetFormularioBlocFormularios(bloc, suya.Objeto()->GetFullID());
        Formulario fuera(m_caja, "CON_FACTURAS", "Fuera", "CLIENTES", "LOGO", 900, 460);
        fuera.Vista("VISTA", {0, 0, 900, 420}, {Total(m_caja, moProceso, "VER_FACTURAS_DEL_CLIENTE"), Total(bloc)});
        // Stored in this case alone; otherwise cliente is not added and needs no deletion at the
        // end.
        m_otro->Agrega(cliente.Pon("ID", codigo));
        m_otro->Confirma();
        auto* formulario = qobject_cast<ZCPVControlFormulario*>(
            AbreFormulario("CON_FACTURAS", "CLIENTES", cliente.GetRegistro().GetDir()));
        QVERIFY(formulario);
        m_vista = formulario->GetControlPVC(QString("VISTA"));
    } else {
        m_vista = Muestra<ZCPVControl>(EMITipoMapObjeto(tipo), "CON_FICHA", tabla, nullptr);
    }
    QVERIFY(m_vista);
    // A multi-view is asked for the list it holds on that table; a block is the list itself.
    auto* lista = qobject_cast<ZCPVControlLista*>(
        tipo == moMultiVista ? m_vista->BuscarPVCListaHijo(Busca(m_caja, moTabla, tabla)) : m_vista.data());
    QPointer<ZCPVControlFormulario> dentro(m_vista->findChild<ZCPVControlFormulario*>());
    // The form must be there although the list is empty, or there would be nowhere to type the
    // first record.
    QVERIFY(lista && dentro && lista->listSize() == 0);
    // Types into whatever has the focus, since a control may pass it on to an editor inside.
    // Control and A select the old text, so that typing replaces it.
    const auto escribe = [&](const char* texto) {
        dentro->GetControl(campo)->setFocus();
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(QApplication::focusWidget(), texto);
    };
    const auto pulsa = [&](const char* boton) { qobject_cast<QAbstractButton*>(dentro->GetControl(boton))->click(); };
    // One that was stored for its lines is given up, and nothing of it is there to be accepted.
    escribe("NADA");
    // Stores the record while the form stays open. Cancelling then has to ask, once, and must
    // leave an empty form with no record behind it.
    QVERIFY(dentro->doAltaModificacion());
    QCOMPARE(Contesta(true, [&] { pulsa("CANCELAR"); }), 1);
    QTRY_COMPARE(qobject_cast<QLineEdit*>(dentro->GetControl(campo))->text(), QString());
    QVERIFY(!dentro->GetDir());
    // The question took the activation from the window, and escribe() needs a focus widget there.
    m_ventana->activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    zdir nueva = 0;
    // "UNO" adds the record and "DOS" must change that same one: the list stays at one row, and
    // the record is the one of the first round.
    for (const char* texto : {"UNO", "DOS"}) {
        escribe(texto);
        pulsa("ACEPTAR");
        QTRY_COMPARE(lista->listSize(), 1);
        // The list and the form have to agree on the current record, and it must be a real one,
        // not 0.
        QTRY_VERIFY(lista->GetDirActual() && lista->GetDirActual() == dentro->GetDir());
        QVERIFY(!nueva || nueva == dentro->GetDir());
        nueva = dentro->GetDir();
        Ficha guardada = m_otro->Nueva(tabla);
        // A record with just its position set is filled when it is locked, so the text can be
        // compared without searching by a field. Confirma() lets go of the lock.
        guardada.GetRegistro().SetDir(nueva);
        m_otro->Bloquea(guardada);
        m_otro->Confirma();
        QCOMPARE(guardada.Texto(campo), QString(texto));
        // Only views with a page bar have this check: one record, one page.
        if (const auto* paginas = m_vista->findChild<ZCPaginadorToolbar*>())
            QCOMPARE(paginas->GetTotalPaginas(), 1U);
    }
    // The window goes first, so that no view is still on the records while they are deleted; the
    // invoice goes before its customer.
    m_ventana.reset();
    Ficha suya = m_otro->Nueva(tabla);
    suya.GetRegistro().SetDir(nueva);
    m_otro->Bloquea(suya);
    m_otro->Elimina(suya);
    if (deUnCliente) {
        m_otro->Bloquea(cliente);
        m_otro->Elimina(cliente);
    }
    m_otro->Confirma();
    QCOMPARE(m_mensajes, QStringList());
}

void tst_formularios_dentro::laTarjetaSigueASuLista_data()
{
    QTest::addColumn<int>("tipo");
    QTest::newRow("block") << int(moBlocFormularios);
    QTest::newRow("multi-view") << int(moMultiVista);
}

/// Whatever becomes of the record that somebody changes in it.
void tst_formularios_dentro::laTarjetaSigueASuLista()
{
    QFETCH(int, tipo);
    // Three customers with the IDs 90000 to 90002. todas holds the three, filtradas leaves out the
    // first.
    zdir suyas[3];
    ZCTabladir todas, filtradas;
    for (int i = 0; i < 3; ++i) {
        Ficha cliente = m_otro->Nueva("CLIENTES");
        m_otro->Agrega(cliente.Pon("ID", QString::number(90000 + i)).Pon("NAME", "0 antes"));
        suyas[i] = cliente.GetRegistro().GetDir();
        todas.Add(suyas[i]);
        if (i)
            filtradas.Add(suyas[i]);
    }
    m_otro->Confirma();
    // No order is given; the test puts the records into the list itself further down.
    m_vista = Muestra<ZCPVControl>(EMITipoMapObjeto(tipo), "CON_FICHA", "CLIENTES", nullptr);
    QVERIFY(m_vista);
    auto* lista = qobject_cast<ZCPVControlLista*>(
        tipo == moMultiVista ? m_vista->BuscarPVCListaHijo(Busca(m_caja, moTabla, "CLIENTES")) : m_vista.data());
    QPointer<ZCPVControlFormulario> dentro(m_vista->findChild<ZCPVControlFormulario*>());
    QVERIFY(lista && dentro);
    auto* nombre = qobject_cast<QLineEdit*>(dentro->GetControl("NAME"));
    QVERIFY(nombre);
    // Selects a record in the list and waits until the form has followed. False means that it did
    // not.
    const auto elige = [&](zdir n) {
        lista->SelectDir(n);
        return QTest::qWaitFor([&] { return dentro->GetDir() == n; });
    };
    const auto cambia = [&] {
        nombre->setFocus();
        nombre->selectAll();
        QTest::keyClicks(nombre, "0 despues");
    };
    const auto pulsa = [&](const char* boton) { qobject_cast<QAbstractButton*>(dentro->GetControl(boton))->click(); };
    // The first customer is changed but not accepted, and then taken out of the list by the
    // filter.
    lista->SetTabladir(todas);
    QVERIFY(elige(suyas[0]));
    cambia();
    lista->setFocus();
    // As when people answer, the keyboard comes back into the list.
    const int preguntas = Contesta(true, [&] {
        // The wait is within Contesta(), so a question that comes after the list has changed is
        // answered and counted as well.
        lista->SetTabladir(filtradas);
        QTest::qWait(100);
    });
    // Asked once, and Yes stores the text in the record that has left the list. The list must
    // still be the filtered one, and the form must have moved on to its current record.
    QCOMPARE(preguntas, 1);
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "90000").Texto("NAME"), QString("0 despues"));
    QCOMPARE(lista->GetLista()->GetTabladir().GetDirs(), filtradas.GetDirs());
    QCOMPARE(dentro->GetDir(), lista->GetDirActual());

    // Each remaining customer is changed, accepted and deleted. The deletion asks once and nothing
    // is asked later; the list goes from 2 to 2 - 1 = 1 and then 2 - 2 = 0.
    for (int i = 1; i < 3; ++i) {
        QVERIFY(elige(suyas[i]));
        cambia();
        pulsa("ACEPTAR");
        QCOMPARE(Contesta(true, [&] { pulsa("ELIMINAR"); }), 1);
        QCOMPARE(Contesta(true, [&] { QTest::qWait(100); }), 0);
        QCOMPARE(lista->listSize(), 2 - i);
        // Also holds at the end, when the list has no current record; the form is then empty, as
        // the name shows.
        QCOMPARE(dentro->GetDir(), lista->GetDirActual());
    }
    QCOMPARE(nombre->text(), QString());
    m_ventana.reset();
    // The customer that was filtered out is still stored, since leaving the list is not a
    // deletion. The other two must be gone.
    QList<Ficha> quedan = m_otro->Lee("CLIENTES", "ID", "90000");
    QCOMPARE(quedan.size(), 1);
    m_otro->Bloquea(quedan.first());
    m_otro->Elimina(quedan.first());
    m_otro->Confirma();
    QVERIFY(m_otro->Lee("CLIENTES", "ID", "90001").isEmpty() && m_otro->Lee("CLIENTES", "ID", "90002").isEmpty());
}

void tst_formularios_dentro::unaNuevaPasaALaOtraVista_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("otra");
    QTest::newRow("block, block") << int(moBlocFormularios) << int(moBlocFormularios);
    QTest::newRow("block, grid") << int(moBlocFormularios) << int(moRejilla);
    QTest::newRow("multi-view, block") << int(moMultiVista) << int(moBlocFormularios);
}

void tst_formularios_dentro::unaNuevaPasaALaOtraVista()
{
    QFETCH(int, tipo);
    QFETCH(int, otra);
    // Types make the name, so each row builds an object of its own in the box they share.
    const QByteArray id = "PASA" + QByteArray::number(tipo) + '_' + QByteArray::number(otra);
    ZCMapObjeto* alternador =
        Nuevo(m_caja, moAlternadorLista, id.constData(), "Vistas", Busca(m_caja, moTabla, "CLIENTES"));
    // View 0 is where the customer is typed; view 1 is the one that must take the new record over.
    SetIdObjetoAlternadorLista(alternador, 0, Total(m_caja, EMITipoMapObjeto(tipo), "CON_FICHA"));
    SetIdObjetoAlternadorLista(alternador, 1,
                               Total(m_caja, EMITipoMapObjeto(otra), otra == moRejilla ? "CLIENTES" : "CON_FICHA"));
    auto* vista = Muestra<ZCPVControlAlternadorLista>(moAlternadorLista, id.constData(), "CLIENTES", nullptr);
    QVERIFY(vista && Dentro());
    Dentro()->GetControl("NAME")->setFocus();
    QTest::keyClicks(Dentro()->GetControl("NAME"), "0 nueva");
    // Moving on with a new record that is not stored asks once; Yes stores it on the way.
    QCOMPARE(Contesta(true, [&] { vista->activateNextDataView(); }), 1);
    QTest::qWait(100);
    // The other view must have the new customer in its list and as its current record, although it
    // was stored by the view that was left.
    QCOMPARE(vista->listSize(), 1);
    QVERIFY(vista->GetDirActual());
    // The form and the table are checked if the window has them: a block shows the record in a
    // form, a grid in its first row.
    if (Dentro())
        QCOMPARE(Dentro()->GetDir(), vista->GetDirActual());
    if (const auto* filas = m_ventana->findChild<QTableView*>())
        QCOMPARE(filas->currentIndex().row(), 0);
    Ficha nueva = m_otro->Nueva("CLIENTES");
    nueva.GetRegistro().SetDir(vista->GetDirActual());
    // Locking fills the record, so the stored name can be checked before it is deleted.
    m_otro->Bloquea(nueva);
    QCOMPARE(nueva.Texto("NAME"), QString("0 nueva"));
    m_ventana.reset();
    m_otro->Elimina(nueva);
    m_otro->Confirma();
}

/// Only it knows how to store what is typed there.
void tst_formularios_dentro::unaPaginaPreguntaSiSePierde()
{
    QString carpeta;
    // The page goes into the folder that the server gives for QML, which may not exist yet.
    QVERIFY(GetPathDirQML(m_cliente->GetRaiz()->GetServidor(), carpeta) && QDir().mkpath(carpeta));
    QFile fichero(carpeta + "dentro.qml");
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    // What is typed goes into the field DIRECCION of the page's record, but nothing in the page
    // stores it. The form around it cannot do so either, and has to ask.
    fichero.write("import QtQuick 2.15\nTextInput { width: 300; height: 50; focus: true\n"
                  "onTextEdited: theRegisterIn.setField('DIRECCION', text) }");
    // Closing writes out what is buffered, so the page is complete on disk before a form loads it.
    fichero.close();
    ZCMapObjeto* pagina = Nuevo(m_caja, moFormularioQML, "DENTRO", "Página", Busca(m_caja, moTabla, "CLIENTES"));
    SetPathFileScriptFormularioQML(pagina, "dentro.qml");
    SetResizeModeFormularioQML(pagina, rqExpandir);
    Formulario fuera(m_caja, "CON_QML", "Fuera", "ARTICULOS", "LOGO", 900, 460);
    fuera.Vista("VISTA", {0, 0, 900, 420}, {Total(m_caja, moProceso, "UNA"), Total(pagina)});
    fuera.Botones(false);
    Ficha cliente = m_otro->Nueva("CLIENTES");
    // Must be stored before the form opens, as UNA looks it up by its ID.
    m_otro->Agrega(cliente.Pon("ID", codigo));
    m_otro->Confirma();
    auto* formulario = qobject_cast<ZCPVControlFormulario*>(AbreFormulario("CON_QML"));
    QVERIFY(formulario);
    auto* dentro = qobject_cast<ZCPVControlFormularioQML*>(formulario->GetControlPVC("VISTA"));
    QVERIFY(dentro && dentro->GetDir() == cliente.GetRegistro().GetDir());
    dentro->GetWidgetMain()->setFocus();
    QTest::keyClicks(dentro->GetWidgetMain(), "Calle Nueva");
    QVERIFY(dentro->HaCambiadoFicha());
    const QSignalSpy aceptado(formulario, &ZCPVControl::aceptado);
    // With No the outer form is not accepted and the page keeps its text. With Yes the text is
    // given up and the form accepted, so the signal count goes from 0 to 1.
    for (const bool seDeja : {false, true}) {
        const auto acepta = [&] { qobject_cast<QAbstractButton*>(formulario->GetControl("ACEPTAR"))->click(); };
        QCOMPARE(Contesta(seDeja, acepta), 1);
        QCOMPARE(aceptado.count(), int(seDeja));
        QCOMPARE(dentro->HaCambiadoFicha(), !seDeja);
    }
    m_ventana.reset();
    m_otro->Bloquea(cliente);
    m_otro->Elimina(cliente);
    m_otro->Confirma();
}

/// Two customers pay alike, and people type the name of that in the panels of both.
void tst_formularios_dentro::unaFichaEnDosPaneles()
{
    const ZCMapObjeto* pagos = Busca(m_caja, moTabla, "FORMAS_PAGO");
    // Gives the same payment record whichever customer it starts from, so two panels edit one
    // record.
    ZCMapObjeto* pago = Nuevo(m_caja, moProceso, "SU_PAGO", "Su pago", Busca(m_caja, moTabla, "CLIENTES"));
    SetTipoOrigenProceso(pago, odFicha);
    SetTablaDestinoProceso(pago, pagos->GetFullID());
    SetTipoDestinoProceso(pago, odFicha);
    const Ficha antes = m_otro->Lee("FORMAS_PAGO", "ID").first();
    // Quoted, so that the step takes the ID as a text: an ID of 01 becomes "01".
    const QByteArray suyo = '"' + antes.Texto("ID").toUtf8() + '"';
    PonPasos(pago, {{ciCargarLista,
                     {"FORMAS_PAGO", "ID", suyo.constData()},
                     {{ciRecorrerListaSoloLectura, {}, {{ciAddFichaSalida, {}, {}}}}}}});
    Formulario nombre(m_caja, "NOMBRE_PAGO", "Pago", "FORMAS_PAGO", "LOGO", 360, Formulario::Alto(1));
    nombre.Columna(16, 16, 80, 240);
    nombre.Campo("#NAME");
    ZCMapObjeto* paneles = Nuevo(m_caja, moMultipanel, "PAGOS", "Pagos", Busca(m_caja, moTabla, "CLIENTES"));
    SetModoMultipanel(paneles, mpaNormal);
    SetProcesoMultipanel(paneles, pago->GetFullID());
    SetIdObjetoPVCMultipanel(paneles, Total(nombre.Objeto()));
    auto* vista = Muestra<ZCPVControlMultiPanel>(moMultipanel, "PAGOS", "CLIENTES", "NAME");
    QVERIFY(vista);
    // The control for the name in the form of one panel, by the panel's number.
    const auto nombreEn = [vista](int panel) {
        return static_cast<ZCPVControlFormulario*>(vista->GetPVCPanel(panel))->GetControl("NAME");
    };
    // Leaves "Panel 0" typed in the first panel and "Panel 1" in the second, neither of them
    // stored.
    for (const int panel : {0, 1}) {
        QVERIFY(vista->GetPVCPanel(panel));
        QTest::keyClick(nombreEn(panel), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(nombreEn(panel), "Panel " + QString::number(panel));
    }
    m_mensajes.clear();
    bool puede = true;
    // The first panel is stored, and the second then finds its record changed. The view must stay
    // open with one message, which tells of the other panel and of what was written there.
    Contesta(true, [&] { puede = vista->PuedeCerrarse(); });
    QVERIFY(!puede);
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("en otro panel") && m_mensajes.first().contains("Panel 0"),
             qPrintable(m_mensajes.first()));
    // Once people have been told, a second attempt goes through and the text of the second panel
    // is the one that remains.
    Contesta(true, [&] { puede = vista->PuedeCerrarse(); });
    QVERIFY(puede);
    QCOMPARE(m_otro->LeeUna("FORMAS_PAGO", "ID", antes.Texto("ID")).Texto("NAME"), QString("Panel 1"));
    m_ventana.reset();
}

/// What one form has stored under the lock of the form around both is no change of the other one's record.
void tst_formularios_dentro::enUnaTransaccionPreguntaQuienLaEmpezo()
{
    Formulario fuera(m_caja, "CON_DOS", "Fuera", "ARTICULOS", "LOGO", 900, 460);
    // UNA feeds both views. The payment process and its form come from the test before, which
    // therefore has to run first.
    const ZCIdentificadorTotal una = Total(m_caja, moProceso, "UNA");
    fuera.Vista("CLIENTE", {0, 0, 900, 200}, {una, Total(m_caja, moFormulario, "DENTRO")});
    fuera.Vista("PAGO", {0, 200, 900, 200},
                {una, Total(m_caja, moProceso, "SU_PAGO"), Total(m_caja, moFormulario, "NOMBRE_PAGO")});
    fuera.Botones(false);
    // The outer form holds a lock, and both inner forms store within it.
    fuera.Objeto()->SetEstilos(eoBloqueoDuro);
    Ficha cliente = m_otro->Nueva("CLIENTES");
    m_otro->Agrega(cliente.Pon("ID", codigo));
    m_otro->Confirma();
    auto* formulario = qobject_cast<ZCPVControlFormulario*>(AbreFormulario("CON_DOS"));
    QVERIFY(formulario && formulario->GetControlPVC("PAGO") && Dentro());
    // Stored by the customer's form while the payment form next to it stays untouched.
    QTest::keyClicks(Dentro()->GetControl("NAME"), "Guardado antes");
    qobject_cast<QAbstractButton*>(Dentro()->GetControl("ACEPTAR"))->click();
    const QSignalSpy aceptado(formulario, &ZCPVControl::aceptado);
    // No question may come: nobody typed in the payment form, and what the customer's form stored
    // is not to be taken for a change there.
    QCOMPARE(Contesta(true, [&] { qobject_cast<QAbstractButton*>(formulario->GetControl("ACEPTAR"))->click(); }), 0);
    QCOMPARE(aceptado.count(), 1);
    m_ventana.reset();
    // Once the outer form is accepted and closed, another client must find the name that the inner
    // form stored.
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", codigo).Texto("NAME"), QString("Guardado antes"));
    m_otro->Bloquea(cliente);
    m_otro->Elimina(cliente);
    m_otro->Confirma();
}

void tst_formularios_dentro::bajoUnBloqueoSuFilaYSuFormulario_data()
{
    QTest::addColumn<int>("columna");
    QTest::addColumn<QByteArray>("pasos"); // types in the row or the form, stores the row or the form
    QTest::addColumn<QString>("queda");
    // Small letters type and capitals store: "frRF" types in the form, then in the row, stores the
    // row and then the form.
    for (const char* pasos : {"rfRF", "frRF", "frFR"}) {
        QTest::newRow((QByteArray("other fields ") + pasos).constData())
            << 0 << QByteArray(pasos) << "fila, formulario";
        // Column 1 is the field that the form also edits, so the two collide. Whoever stores last
        // is told and wins: "rfRF" ends with the form and leaves "formulario", "frFR" ends with
        // the row and leaves "fila".
        QTest::newRow((QByteArray("the same field ") + pasos).constData())
            << 1 << QByteArray(pasos) << (pasos[3] == 'R' ? "0 antes, fila, dicho" : "0 antes, formulario, dicho");
    }
}

/// The lock of the form around both tells them not apart: who stores last keeps what the other one has stored, or hears
/// of it.
void tst_formularios_dentro::bajoUnBloqueoSuFilaYSuFormulario()
{
    QFETCH(int, columna);
    QFETCH(QByteArray, pasos);
    // Made for the first row of data and reused by the rest, since the objects stay in the box.
    if (!m_caja->GetObjeto(moFormulario, Id("CON_FILA"))) {
        ZCMapObjeto* rejilla = Rejilla(m_caja, "EN_LINEA", "En línea", "CLIENTES", nullptr,
                                       {{"#NAME", "Nombre", 150}, {"#DIRECCION", "Dirección", 150}});
        HazEditable(rejilla, {"#NAME", "#DIRECCION"});
        ZCMapObjeto* vistas = Nuevo(m_caja, moMultiVista, "CON_FILA", "Vistas", Busca(m_caja, moTabla, "CLIENTES"));
        SetIdObjetoMultiVista(vistas, 0, Total(rejilla));
        // The grid row goes through ESTE to the form, so the row and the form edit the same
        // customer at once.
        SetIdProcesoMultiVista(vistas, 0, Ref(m_caja, moProceso, "ESTE"));
        SetIdObjetoMultiVista(vistas, 1, Total(m_caja, moFormulario, "DENTRO"));
        Formulario fuera(m_caja, "CON_FILA", "Fuera", "ARTICULOS", "LOGO", 900, 460);
        fuera.Vista("VISTA", {0, 0, 900, 420}, {Total(m_caja, moProceso, "POR_NOMBRE"), Total(vistas)});
        fuera.Botones(false);
        fuera.Objeto()->SetEstilos(eoBloqueoDuro);
    }
    Ficha cliente = m_otro->Nueva("CLIENTES");
    m_otro->Agrega(cliente.Pon("ID", codigo).Pon("NAME", "0 antes").Pon("DIRECCION", "antes"));
    m_otro->Confirma();
    auto* formulario = qobject_cast<ZCPVControlFormulario*>(AbreFormulario("CON_FILA"));
    QVERIFY(formulario);
    // The name "0 antes" puts the customer first, which makes it row 0 of the grid and the record
    // in the form.
    QTRY_VERIFY(Dentro() && Dentro()->GetDir() == cliente.GetRegistro().GetDir());
    auto* celdas = m_ventana->findChild<QTableView*>();
    auto* rejilla = dynamic_cast<VistaDeRejilla*>(celdas->parentWidget());
    QVERIFY(rejilla);
    auto* direccion = qobject_cast<QLineEdit*>(Dentro()->GetControl("DIRECCION"));
    QVERIFY(direccion);
    m_mensajes.clear();
    // The last step is added again, so "rfRF" runs as "rfRFF". For different fields the repeated
    // step must change nothing.
    for (const char paso : pasos + pasos.right(1)) { // who is told accepts once more
        switch (paso) {
        case 'r':
            celdas->setFocus();
            celdas->setCurrentIndex(celdas->model()->index(0, columna));
            QTest::keyClick(celdas, Qt::Key_F2);
            // F2 opens an editor in the cell and gives it the focus, so the keys go there and not
            // to the table.
            QTest::keyClicks(QApplication::focusWidget(), "fila");
            QVERIFY(rejilla->HaCambiadoFila());
            break;
        case 'f':
            direccion->setFocus();
            direccion->selectAll();
            QTest::keyClicks(direccion, "formulario");
            break;
        case 'R': rejilla->AceptaEdicion(); break;
        default: qobject_cast<QAbstractButton*>(Dentro()->GetControl("ACEPTAR"))->click();
        }
        // After each step the refresh runs, so that row and form can learn what the other one has
        // stored before the next step begins.
        GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
        QTest::qWait(50);
    }
    // Read while the form is still open: the name was not typed there, so it must show what the
    // row has stored.
    const QString visto = qobject_cast<QLineEdit*>(Dentro()->GetControl("NAME"))->text();
    Contesta(true, [&] { qobject_cast<QAbstractButton*>(formulario->GetControl("ACEPTAR"))->click(); });
    m_ventana.reset();
    Ficha ahora = m_otro->LeeUna("CLIENTES", "ID", codigo);
    QString queda = ahora.Texto("NAME") + ", " + ahora.Texto("DIRECCION");
    // The expected notice is shortened to ", dicho". Another message is added as it is, which
    // makes the comparison fail and shows its text.
    for (const QString& mensaje : qAsConst(m_mensajes))
        queda += mensaje.contains("ha escrito: ") ? ", dicho" : mensaje;
    // Deleted before the checks, which may leave the function, because the next row of data adds
    // the same ID.
    m_otro->Bloquea(ahora);
    m_otro->Elimina(ahora);
    m_otro->Confirma();
    QTEST(queda, "queda");
    QCOMPARE(visto, ahora.Texto("NAME")); // where nobody has typed anything else
}

void tst_formularios_dentro::entrarEnUnaFilaNoAceptaElFormulario_data()
{
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("vista");
    // Views of different kinds, each with the table whose records fill it.
    QTest::newRow("tree") << QByteArray("FAMILIAS") << int(moArbol) << QByteArray("FAMILIAS");
    QTest::newRow("tree of several tables")
        << QByteArray("CLIENTES") << int(moMultiVista) << QByteArray("ARBOL_COMPRAS");
    QTest::newRow("pictures") << QByteArray("ARTICULOS") << int(moListView) << QByteArray("TARJETAS");
    QTest::newRow("cards") << QByteArray("ARTICULOS") << int(moCasillero) << QByteArray("FICHAS");
}

void tst_formularios_dentro::entrarEnUnaFilaNoAceptaElFormulario()
{
    QFETCH(QByteArray, tabla);
    QFETCH(int, tipo);
    QFETCH(QByteArray, vista);
    // Names the outer form after the view, so that the rows do not share one.
    const QByteArray id = "ENTRA_" + vista;
    Formulario fuera(m_caja, id.constData(), "Fuera", nullptr, "LOGO", 900, 460);
    // Feeds the view with the whole table, ordered by ID.
    fuera.Vista("VISTA", {0, 0, 900, 420},
                {Total(Todos(m_caja, ("TODO_" + id).constData(), "Todo", tabla.constData(), "ID")),
                 Total(m_caja, EMITipoMapObjeto(tipo), vista.constData())});
    fuera.Botones(false);
    auto* formulario = qobject_cast<ZCPVControlFormulario*>(AbreFormulario(id));
    QVERIFY(formulario);
    const QSignalSpy aceptado(formulario, &ZCPVControl::aceptado);
    auto* lista = formulario->GetControlPVC("VISTA")->findChild<QAbstractItemView*>();
    QVERIFY(lista);
    lista->setFocus();
    // Makes the first entry current, so that Return has something to enter.
    QTest::keyClick(lista, Qt::Key_Home);
    QTimer cierra; // the form of the record
    // The record may open in a modal form that holds up the key press, so the timer closes
    // whatever modal window is there.
    connect(&cierra, &QTimer::timeout, this, [] {
        if (QWidget* dialogo = QApplication::activeModalWidget())
            dialogo->close();
    });
    cierra.start(20);
    QTest::keyClick(lista, Qt::Key_Return);
    QTest::qWait(50);
    // Return belongs to the list. Had it gone on to the outer form and its accept button, the
    // signal would have come.
    QCOMPARE(aceptado.count(), 0);
    m_ventana.reset();
}

void tst_formularios_dentro::lasElegidasSonDeLaVista_data()
{
    QTest::addColumn<int>("tipo");
    QTest::newRow("multi-view") << int(moMultiVista);
    QTest::newRow("multi-panel") << int(moMultipanel);
}

/// A button works on the customer that is marked, also while the keyboard is among his invoices.
void tst_formularios_dentro::lasElegidasSonDeLaVista()
{
    QFETCH(int, tipo);
    const ZCIdentificadorRef facturas = Ref(m_caja, moProceso, "VER_FACTURAS_DEL_CLIENTE");
    // The multi-view COMPRAS is expected in the box; a multi-panel of that name is built here,
    // with the invoices of each customer in its panel.
    if (tipo == moMultipanel) {
        ZCMapObjeto* paneles = Nuevo(m_caja, moMultipanel, "COMPRAS", "Paneles", Busca(m_caja, moTabla, "CLIENTES"));
        SetModoMultipanel(paneles, mpaNormal);
        SetProcesoMultipanel(paneles, facturas);
        SetIdObjetoPVCMultipanel(paneles, Total(m_caja, moRejilla, "FACTURAS_DEL_CLIENTE"));
    }
    const QByteArray id = "ELIGE_" + QByteArray::number(tipo);
    Formulario elige(m_caja, id.constData(), "Elige", nullptr, "LOGO", 900, 460);
    elige.Vista("VISTA", {0, 0, 900, 420},
                {Total(m_caja, moProceso, "POR_NOMBRE"), Total(m_caja, EMITipoMapObjeto(tipo), "COMPRAS")});
    // The button goes through the records chosen in VISTA and shows the name of each as a message,
    // which onMensaje() collects.
    elige.Manejador("DI", "Di", {16, 424, 100, 28},
                    {{ciInterfazProcesarPVC,
                      {"VISTA", "1"},
                      {{ciRecorrerListaSoloLectura, {}, {{ciMensaje, {"#NAME", "0"}, {}}}}}}},
                    "1");
    auto* formulario = qobject_cast<ZCPVControlFormulario*>(AbreFormulario(id));
    QVERIFY(formulario);
    auto* vista = qobject_cast<ZCPVControlLista*>(formulario->GetControlPVC("VISTA"));
    QVERIFY(vista);
    // In the same order as the view, by name, so that one index means the same customer in both.
    const QList<Ficha> clientes = m_otro->Lee("CLIENTES", "NAME");
    // Two customers one after the other, to show that the button follows the mark and does not
    // stay with the first.
    for (const int cual : {3, 1}) {
        vista->setCurrentSelect(cual);
        // Finds the list of invoices: the second list inside a multi-view, or the one in the
        // active panel. It is null while that is not there, so the wait below can go on trying.
        const auto conFacturas = [&] {
            const auto listas = tipo == moMultiVista
                                    ? vista->findChildren<ZCPVControlLista*>()
                                    : QList<ZCPVControlLista*>{qobject_cast<ZCPVControlLista*>(
                                          static_cast<ZCPVControlMultiPanel*>(vista)->GetPVCPanelActivo())};
            return listas.value(tipo == moMultiVista ? 1 : 0);
        };
        // The invoices load after the customer is marked; the customers chosen here must have at
        // least one.
        QTRY_VERIFY(conFacturas() && conFacturas()->listSize() > 0);
        // Puts the keyboard and a selection among the invoices. The button must still take the
        // customer, so exactly one message with that name is expected.
        conFacturas()->setFocus();
        conFacturas()->setCurrentSelect(0);
        m_mensajes.clear();
        QTest::mouseClick(formulario->GetControl("DI"), Qt::LeftButton);
        QTRY_COMPARE(m_mensajes, QStringList(clientes.at(cual).Texto("NAME")));
    }
    m_ventana.reset();
}

// Runs the slots in the order of declaration, which the tests that share map objects depend on.
QTEST_MAIN(tst_formularios_dentro)
#include "tst_formularios_dentro.moc"
