#include "clientgui/forms/widgets/ZTabWidget.h"
#include "clientgui/lists/containers/ZCPVControlAlternadorLista.h"
#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/AlternadorLista.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Menu.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/Rejilla.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "examples/ribera/Vistas.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QAbstractItemView>
#include <QInputDialog>
#include <QTreeView>

/// A view goes while something that was opened from it waits for an answer: a timer, a handler or a refresh has taken
/// it away. Whatever people answer, the program goes on, and so does what they have typed elsewhere.
class tst_vistas_que_se_van : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void alguienContesta_data();
    void alguienContesta();
    void loQueSeContestaDeUnaFichaVale_data();
    void loQueSeContestaDeUnaFichaVale();
    void enUnDialogoSeVanEnSeguida();

private:
    enum ELugar { EnPestana, EnPaneles, EnAlternador, EnPagina };

    void CreaObjetos(ZCMapCaja*);
    ZCProcesadorFicha* Ficha(const char* tabla, const char* formulario, zdir n) const;
    /// The list, in a new view of the window.
    ZCPVControlLista* Abre(ELugar, bool avanzada);
    void Quita(ELugar);
    /// Gives an order of a menu of the list. The view goes when that has opened something, or while the menu is open.
    void Ordena(ELugar, ZCPVControlLista&, const QString& orden, bool enMenu, bool acepta);
    static void Contesta(QWidget* dialogo, bool acepta);

    QPointer<QLineEdit> m_otra; ///< a field in another view
};

void tst_vistas_que_se_van::CreaObjetos(ZCMapCaja* caja)
{
    ZCMapObjeto* menu = Nuevo(caja, moMenu, "ORDENES", "Órdenes");
    const auto orden = [&](const char* id, const char* texto, EMIComandoAction comando) {
        ZCMapObjeto* accion = Accion(caja, id, texto, "LOGO", {});
        static_cast<ZCMapObjDeTabla*>(accion)->SetIdTabla(Ref(caja, moTabla, "ARTICULOS"));
        SetComandoAction(accion, comando);
        Lanzador(menu, id);
        return accion;
    };
    orden("FILTRA", "Filtrar", accListaFiltrar);
    orden("ORDENA", "Ordenar", accListaReordenar);
    orden("MODIFICA", "Modificar campo", accListaModificarCampo);
    const ZCMapObjeto* dice = orden("DICE", "Mensaje", accDispararSignal);

    ZCMapObjeto* lista = Rejilla(caja, "LISTA", "Lista", "ARTICULOS", nullptr,
                                 {{"#ID", "Código", 80}, {"#NAME", "Nombre", 200}, {"#PRECIO", "Precio", 80}});
    SetTipoDeMenupopupRejilla(lista, mpPersonalizado);
    SetMenupopupRejilla(lista, menu->GetFullID());
    ZCMapObjeto* manejador = Nuevo(lista, moEventoSlot, "AL_DECIR", "Al decir");
    SetLenguajeEventoSlot(manejador, 1);
    SetFileScriptEventoSlot(manejador, QStringLiteral("if (confirm('¿Sigue?')) theRoot.setTitle('sigue');"));
    ZCMapObjeto* conexion = lista->NewObjeto(moEventoConnect);
    SetSignalEventoConnect(conexion, sgAccionDisparada);
    SetActionEventoConnect(conexion, dice->GetFullID());
    SetIDSlotEventoConnect(conexion, Id("AL_DECIR"));

    ZCMapObjeto* bloc = Nuevo(caja, moBlocFormularios, "BLOC", "Bloc", Busca(caja, moTabla, "ARTICULOS"));
    SetFormularioBlocFormularios(bloc, Ref(caja, moFormulario, "ARTICULO"));
    ZCMapObjeto* fichas = Nuevo(caja, moMultipanel, "FICHAS_EN_PANEL", "Fichas", Busca(caja, moTabla, "ARTICULOS"));
    SetModoMultipanel(fichas, mpaMultipartir);
    SetIdObjetoPVCMultipanel(fichas, Total(bloc));
    Accion(caja, "ABRE_FICHAS", "Fichas", "LOGO", {Total(caja, moProceso, "TODOS_LOS_ARTICULOS"), Total(fichas)});

    const struct
    {
        const char *sufijo, *tabla, *proceso;
        ZCIdentificadorTotal lista;
    } listas[] = {{"0", "ARTICULOS", "TODOS_LOS_ARTICULOS", Total(lista)},
                  {"1", "LINEAS", "TODAS_LAS_LINEAS", Total(caja, moTitanGrid, "VENTAS")}};
    for (const auto& una : listas) {
        const ZCMapObjeto* tabla = Busca(caja, moTabla, una.tabla);
        const ZCIdentificadorTotal todos = Total(caja, moProceso, una.proceso);
        const auto id = [&una](const char* que) { return QByteArray(que) + una.sufijo; };
        ZCMapObjeto* paneles = Nuevo(caja, moMultipanel, id("PANELES").constData(), "Paneles", tabla);
        SetModoMultipanel(paneles, mpaMultipartir);
        SetIdObjetoPVCMultipanel(paneles, una.lista);
        ZCMapObjeto* alternador = Nuevo(caja, moAlternadorLista, id("ALTERNADOR").constData(), "Alternador", tabla);
        SetIdObjetoAlternadorLista(alternador, 0, una.lista);
        SetIdObjetoAlternadorLista(alternador, 1, una.lista);
        Formulario pagina(caja, id("PAGINA").constData(), "Página", "ARTICULOS", "LOGO", 500, 300);
        pagina.Vista("LISTA", {10, 10, 480, 280}, {todos, una.lista});
        Formulario paginas(caja, id("PAGINAS").constData(), "Páginas", "ARTICULOS", "LOGO", 600, 400);
        paginas.Pestanas("HOJAS", {10, 10, 580, 380}, {id("PAGINA").constData()});
        Accion(caja, id("ABRE0").constData(), "Lista", "LOGO", {todos, una.lista});
        Accion(caja, id("ABRE1").constData(), "Paneles", "LOGO", {todos, Total(paneles)});
        Accion(caja, id("ABRE2").constData(), "Alternador", "LOGO", {todos, Total(alternador)});
    }
}

void tst_vistas_que_se_van::initTestCase()
{
    const QString motivo = Arranca();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    caja->SetBloqueada(true); // to be changed
    CreaObjetos(caja);
    QCOMPARE(AbreVentana(), QString());
    m_ventana->addNewViewPVC(Ficha("CLIENTES", "CLIENTE", 0), nullptr);
    QVERIFY(m_yo.Control("NAME"));
    m_yo.Escribe(m_yo.Control("NAME"), "Hotel Sol");
    m_otra = qobject_cast<QLineEdit*>(QApplication::focusWidget());
    QVERIFY(m_otra);
}

ZCProcesadorFicha* tst_vistas_que_se_van::Ficha(const char* tabla, const char* formulario, zdir n) const
{
    const ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    const ZCMapObjeto* objeto = Busca(caja, moFormulario, formulario);
    ZCProcesadorFicha* ficha =
        ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), objeto).CrearProcesadorFicha(Ref(caja, moTabla, tabla));
    ficha->InitObjetoMain(objeto);
    if (n)
        ficha->GetFicha()->Leer(n);
    return ficha;
}

ZCPVControlLista* tst_vistas_que_se_van::Abre(ELugar lugar, bool avanzada)
{
    const QByteArray sufijo = avanzada ? "1" : "0";
    if (lugar == EnPagina) {
        m_ventana->addNewViewPVC(Ficha("ARTICULOS", QByteArray("PAGINAS" + sufijo).constData(), 1), nullptr);
    } else {
        const QByteArray accion = "ABRE" + QByteArray::number(lugar) + sufijo;
        m_ventana->RunAction(
            Busca(GetEstibador()->GetCaja(QStringLiteral("ribera.zca")), moAction, accion.constData()));
    }
    for (auto* lista : m_ventana->GetCurrentView()->findChildren<ZCPVControlLista*>())
        if (lista->GetTipo() == (avanzada ? ZCPVControl::DataViewAdvancedGrid : ZCPVControl::DataViewGrid))
            return lista;
    const auto* paneles = m_ventana->GetCurrentView()->findChild<ZCPVControlMultiPanel*>();
    return paneles ? qobject_cast<ZCPVControlLista*>(paneles->GetPVCPanel(0)) : nullptr;
}

void tst_vistas_que_se_van::Quita(ELugar lugar)
{
    ZCViewMapVision* vista = m_ventana->GetCurrentView();
    switch (lugar) {
    case EnPestana: m_ventana->closeView(vista); break;
    case EnPaneles: vista->findChild<ZCPVControlMultiPanel*>()->ResetModel(); break;
    case EnAlternador: vista->findChild<ZCPVControlAlternadorLista*>()->activateNextDataView(); break;
    case EnPagina: vista->findChild<ZTabWidget*>()->removeForm(0); break;
    }
}

void tst_vistas_que_se_van::Contesta(QWidget* modal, bool acepta)
{
    auto* dialogo = qobject_cast<QDialog*>(modal);
    if (!acepta)
        return dialogo->reject();
    if (auto* formula = qobject_cast<ZCEditorFormulasDlg*>(modal)) {
        formula->SetFormulaEditable(true, QStringLiteral("true"), 0);
    } else if (auto* texto = qobject_cast<QInputDialog*>(modal)) {
        texto->setTextValue(QStringLiteral("7"));
    } else if (auto* campos = modal->findChild<QTreeView*>()) {
        // A field of the table, which may be over them.
        const QModelIndex tabla = campos->model()->index(0, 0);
        const QModelIndex primero = campos->model()->index(0, 0, tabla);
        campos->setCurrentIndex(campos->model()
                                    ->match(primero.isValid() ? primero : tabla, Qt::DisplayRole,
                                            QStringLiteral("Precio"), 1, Qt::MatchFixedString)
                                    .value(0));
    }
    dialogo->accept();
}

void tst_vistas_que_se_van::Ordena(ELugar lugar, ZCPVControlLista& lista, const QString& orden, bool enMenu,
                                   bool acepta)
{
    const QPointer<ZCPVControlLista> suya(&lista);
    int tics = 0;
    auto* reloj = new QTimer(suya);
    connect(reloj, &QTimer::timeout, this, [&tics] { ++tics; });
    reloj->start(10);
    bool quitada = false;
    const auto quita = [&] {
        if (std::exchange(quitada, true))
            return;
        Quita(lugar);
        const int antes = tics;
        QTest::qWait(200);
        QVERIFY(suya && !suya->isVisible());
        QCOMPARE(tics, antes);
    };
    QTimer alguien;
    connect(&alguien, &QTimer::timeout, this, [&] {
        alguien.stop(); // one thing at a time
        if (auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget())) {
            if (enMenu)
                quita();
            const auto acciones = menu->actions();
            const auto suyo = std::find_if(acciones.cbegin(), acciones.cend(),
                                           [&](const QAction* accion) { return accion->text() == orden; });
            QVERIFY(suyo != acciones.cend());
            alguien.start();
            if (enMenu && !acepta)
                menu->close();
            else
                Persona::Clic(menu, menu->actionGeometry(*suyo).center());
        } else if (QWidget* dialogo = QApplication::activeModalWidget()) {
            quita();
            alguien.start();
            Contesta(dialogo, acepta);
        } else {
            alguien.start();
        }
    });
    alguien.start(20);
    auto* tabla = lista.findChild<QAbstractItemView*>();
    QWidget* donde = tabla->viewport();
    if (orden == "Filtrar...")
        donde = tabla->childAt(30, 10); // the titles
    const QPoint punto(30, donde == tabla->viewport() ? 10 : donde->height() - 5);
    QContextMenuEvent menu(QContextMenuEvent::Mouse, punto, donde->mapToGlobal(punto));
    QApplication::sendEvent(donde, &menu);
    QTRY_VERIFY(!QApplication::activeModalWidget());
    alguien.stop();
    QVERIFY(quitada);
    QTRY_VERIFY(!suya);
}

void tst_vistas_que_se_van::alguienContesta_data()
{
    QTest::addColumn<int>("lugar");
    QTest::addColumn<QString>("orden");
    QTest::addColumn<bool>("enMenu");
    const char* const lugares[] = {"tab", "panels", "alternator", "page"};
    for (int lugar = EnPestana; lugar <= EnPagina; ++lugar) {
        for (const char* orden : {"Filtrar", "Ordenar", "Modificar campo", "Mensaje", "Filtrar..."})
            QTest::addRow("%s, %s", lugares[lugar], orden) << lugar << QString(orden) << false;
        QTest::addRow("%s, the menu", lugares[lugar]) << lugar << QStringLiteral("Filtrar") << true;
    }
}

void tst_vistas_que_se_van::alguienContesta()
{
    QFETCH(int, lugar);
    QFETCH(QString, orden);
    QFETCH(bool, enMenu);
    for (const bool acepta : {true, false}) {
        // Inside a loop, as in the program.
        QEventLoop programa;
        QTimer::singleShot(0, &programa, [&] {
            ZCPVControlLista* lista = Abre(ELugar(lugar), orden == "Filtrar...");
            [&] {
                QVERIFY(lista);
                QTRY_VERIFY(lista->isVisible() && lista->GetNumeroFichas());
                Ordena(ELugar(lugar), *lista, orden, enMenu, acepta);
            }();
            programa.quit();
        });
        programa.exec();
        if (QTest::currentTestFailed())
            return;
        while (m_ventana->GetNumeroViews() > 2)
            m_ventana->closeView(m_ventana->GetNumeroViews() - 1);
        QVERIFY(m_otra);
        QCOMPARE(m_otra->text(), QStringLiteral("Hotel Sol"));
    }
}

void tst_vistas_que_se_van::loQueSeContestaDeUnaFichaVale_data()
{
    QTest::addColumn<int>("respuesta");
    QTest::newRow("Cancelar") << int(QMessageBox::Cancel);
    QTest::newRow("No") << int(QMessageBox::No);
    QTest::newRow("Sí") << int(QMessageBox::Yes);
}

/// A refresh takes its panel away while it asks whether to store.
void tst_vistas_que_se_van::loQueSeContestaDeUnaFichaVale()
{
    QFETCH(int, respuesta);
    const QString escrito = QStringLiteral("Escrito %1").arg(respuesta);
    const auto nombre = [](ZCFicha& ficha) {
        QString texto;
        ficha.GetCampo(ficha.GetRegistro()->GetDiseno().PosicionCampo(Id("NAME")), texto);
        return texto;
    };
    QEventLoop programa;
    QTimer::singleShot(0, &programa, [&] {
        [&] {
            m_ventana->RunAction(Busca(GetEstibador()->GetCaja(QStringLiteral("ribera.zca")), moAction, "ABRE_FICHAS"));
            auto* paneles = m_ventana->GetCurrentView()->findChild<ZCPVControlMultiPanel*>();
            QVERIFY(paneles && paneles->GetPVCPanel(0));
            const QPointer<ZCPVControlFormulario> ficha(paneles->GetPVCPanel(0)->findChild<ZCPVControlFormulario*>());
            QVERIFY(ficha);
            const zdir dir = ficha->GetFicha()->GetRegistro()->GetDir();
            QWidget* campo = ficha->GetControl(Id("NAME"));
            auto* linea =
                qobject_cast<QLineEdit*>(campo) ? qobject_cast<QLineEdit*>(campo) : campo->findChild<QLineEdit*>();
            QVERIFY(linea && dir);
            linea->selectAll();
            QTest::keyClicks(linea, escrito);
            bool sigue = false;
            m_yo.Despues({{[] { return Persona::EnDialogo<QMessageBox>() != nullptr; },
                           [&] {
                               paneles->ResetModel();
                               QTest::qWait(200);
                               sigue = ficha;
                               auto* pregunta = Persona::EnDialogo<QMessageBox>();
                               pregunta->button(QMessageBox::StandardButton(respuesta))->click();
                           }}});
            ficha->acceptConfirm();
            QCOMPARE(m_yo.Pendiente(), QString());
            QVERIFY(sigue);
            QTRY_VERIFY(!ficha);
            const std::unique_ptr<ZCProcesadorFicha> ahora(Ficha("ARTICULOS", "ARTICULO", dir));
            QCOMPARE(nombre(*ahora->GetFicha()) == escrito, respuesta == QMessageBox::Yes);
        }();
        programa.quit();
    });
    programa.exec();
}

/// It may be open all day, and pages come and go in it.
void tst_vistas_que_se_van::enUnDialogoSeVanEnSeguida()
{
    const std::unique_ptr<ZCProcesadorFicha> articulo(Ficha("ARTICULOS", "PAGINAS0", 1));
    articulo->m_bObjetoMemoria = true; // lent
    QEventLoop programa;
    QTimer::singleShot(0, &programa, [&] {
        ZCFormularioDlg dialogo(m_ventana.get());
        [&] {
            QVERIFY(dialogo.InitProcesador(articulo.get()));
            QTimer::singleShot(0, &dialogo, [&] {
                auto* hojas = dialogo.findChild<ZTabWidget*>();
                const QPointer<QWidget> pagina(hojas->form(0));
                hojas->removeForm(0);
                QTest::qWaitFor([&] { return !pagina; }) ? dialogo.reject() : dialogo.accept();
            });
            QCOMPARE(dialogo.exec(), int(QDialog::Rejected));
        }();
        programa.quit();
    });
    programa.exec();
}

QTEST_MAIN(tst_vistas_que_se_van)
#include "tst_vistas_que_se_van.moc"
