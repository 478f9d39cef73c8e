#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/Proceso.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QAbstractButton>
#include <QGraphicsProxyWidget>
#include <QGraphicsView>
#include <QLineEdit>
#include <QMessageBox>

/// A form within another view: its buttons do what they say, and nothing that was typed is lost or kept in silence.
class tst_formularios_dentro : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void loTecleadoSeGuardaOSeDeja_data();
    void loTecleadoSeGuardaOSeDeja();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    bool Abre(EMITipoMapObjeto tipo, bool enPagina);
    ZCPVControlFormulario* Dentro() const;
    /// How many questions there were.
    int Contesta(bool si, const std::function<void()>& haz);

    ZCMapCaja* m_caja = nullptr;
    QPointer<ZCPVControl> m_vista;
};

void tst_formularios_dentro::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    const ZCMapObjeto* clientes = Busca(m_caja, moTabla, "CLIENTES");
    Formulario dentro(m_caja, "DENTRO", "Dentro", "CLIENTES", "LOGO", 360, Formulario::Alto(2));
    dentro.Columna(16, 16, 80, 240);
    dentro.Campo("#NAME");
    dentro.Campo("#DIRECCION");
    dentro.Botones();
    ZCMapObjeto* este = Nuevo(m_caja, moProceso, "ESTE", "Este", clientes);
    SetTipoOrigenProceso(este, odFicha);
    SetTablaDestinoProceso(este, clientes->GetFullID());
    SetTipoDestinoProceso(este, odFicha);
    PonPasos(este, {{ciAddFichaSalida, {}, {}}});

    ZCMapObjeto* bloc = Nuevo(m_caja, moBlocFormularios, "CON_FICHA", "Bloc", clientes);
    SetFormularioBlocFormularios(bloc, dentro.Objeto()->GetFullID());
    ZCMapObjeto* vistas = Nuevo(m_caja, moMultiVista, "CON_FICHA", "Vistas", clientes);
    SetIdObjetoMultiVista(vistas, 0, Total(m_caja, moRejilla, "CLIENTES"));
    SetIdProcesoMultiVista(vistas, 0, este->GetFullID());
    SetIdObjetoMultiVista(vistas, 1, Total(dentro.Objeto()));
    ZCMapObjeto* paneles = Nuevo(m_caja, moMultipanel, "CON_FICHA", "Paneles", clientes);
    SetModoMultipanel(paneles, mpaNormal);
    SetProcesoMultipanel(paneles, este->GetFullID());
    SetIdObjetoPVCMultipanel(paneles, Total(dentro.Objeto()));
    ZCMapObjeto* casillero = Nuevo(m_caja, moCasillero, "CON_FICHA", "Casillero", clientes);
    SetFormularioCasillero(casillero, dentro.Objeto()->GetFullID());
    SetComandoCasillero(casillero, casEditar);
    const ZCIdentificadorTotal todos = Total(Todos(m_caja, "POR_NOMBRE", "Por nombre", "CLIENTES", "NAME"));
    for (const EMITipoMapObjeto tipo : {moBlocFormularios, moMultiVista, moMultipanel, moCasillero}) {
        const QByteArray id = "PAGINA_" + QByteArray::number(tipo);
        Formulario pagina(m_caja, id.constData(), "Página", nullptr, "LOGO", 900, 460);
        pagina.Vista("VISTA", {0, 0, 900, 420}, {todos, Total(m_caja, tipo, "CON_FICHA")});
        pagina.Botones(false);
    }
}

bool tst_formularios_dentro::Abre(EMITipoMapObjeto tipo, bool enPagina)
{
    if (!enPagina) {
        m_vista = Muestra<ZCPVControl>(tipo, "CON_FICHA", "CLIENTES", "NAME");
    } else {
        m_ventana = std::make_unique<QWidget>();
        const QByteArray id = "PAGINA_" + QByteArray::number(tipo);
        const ZCMapObjeto* pagina = m_caja->GetObjeto(moFormulario, Id(id.constData()));
        auto* procesador = new ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), pagina);
        procesador->InitObjetoMain(pagina);
        m_vista = ZCPVControl::CrearPVC(procesador, false, nullptr, m_ventana.get());
        if (!m_vista)
            return false;
        auto* colocada = new QVBoxLayout(m_ventana.get());
        colocada->addWidget(m_vista);
        m_ventana->resize(920, 480);
        m_ventana->show();
        if (!QTest::qWaitForWindowActive(m_ventana.get()))
            return false;
    }
    if (!m_vista)
        return false;
    if (tipo == moCasillero) {
        QWidget* casillas = m_ventana->findChild<QTableView*>();
        casillas->setFocus();
        QTest::keyClick(casillas, Qt::Key_Home, Qt::ControlModifier);
        QTest::keyClick(casillas, Qt::Key_F2);
    }
    return QTest::qWaitFor([this] { return Dentro() && Dentro()->GetDir(); });
}

ZCPVControlFormulario* tst_formularios_dentro::Dentro() const
{
    QList<ZCPVControlFormulario*> formularios = m_ventana->findChildren<ZCPVControlFormulario*>();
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
    connect(&contesta, &QTimer::timeout, this, [&] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (!pregunta)
            return;
        ++preguntas;
        QAbstractButton* boton = pregunta->button(si ? QMessageBox::Yes : QMessageBox::No);
        (boton ? boton : pregunta->button(si ? QMessageBox::Save : QMessageBox::Discard))->click();
    });
    contesta.start(5);
    haz();
    QCoreApplication::processEvents();
    return preguntas;
}

void tst_formularios_dentro::loTecleadoSeGuardaOSeDeja_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<bool>("enPagina");
    const std::pair<const char*, EMITipoMapObjeto> vistas[] = {{"block", moBlocFormularios},
                                                               {"multi-view", moMultiVista},
                                                               {"multi-panel", moMultipanel},
                                                               {"cards", moCasillero}};
    for (const auto& [nombre, tipo] : vistas) {
        QTest::newRow(nombre) << int(tipo) << false;
        QTest::newRow((QByteArray(nombre) + " in a form").constData()) << int(tipo) << true;
    }
}

void tst_formularios_dentro::loTecleadoSeGuardaOSeDeja()
{
    QFETCH(int, tipo);
    QFETCH(bool, enPagina);
    Ficha nueva = m_otro->Nueva("CLIENTES");
    nueva.Pon("NAME", "0 before");
    m_otro->Agrega(nueva);
    m_otro->Confirma();
    const auto guardado = [&] {
        for (Ficha& ficha : m_otro->Lee("CLIENTES", "ID"))
            if (ficha.GetRegistro().GetDir() == nueva.GetRegistro().GetDir())
                return ficha.Texto("NAME");
        return QString("gone");
    };
    const auto cierra = [&](bool si) {
        bool puede = false;
        const int preguntas = Contesta(si, [&] { puede = m_vista->PuedeCerrarse(); });
        return QString("%1 questions%2").arg(preguntas).arg(puede ? "" : ", stays");
    };
    const auto pulsa = [&](const char* boton) {
        return Contesta(true, [&] { qobject_cast<QAbstractButton*>(Dentro()->GetControl(boton))->click(); });
    };
    const struct
    {
        const char* que;
        std::function<QString()> haz;
        const char* queda;
        const char* visto;
    } casos[] = {
        {"0 close, no", [&] { return cierra(false); }, "0 before", "1 questions"},
        {"0 close, yes", [&] { return cierra(true); }, "0 close, yes", "1 questions"},
        {"0 accept", [&] { return pulsa("ACEPTAR"), cierra(false); }, "0 accept", "0 questions"},
        {"0 cancel", [&] { return pulsa("CANCELAR"), cierra(true); }, "0 accept", "0 questions"},
        {"0 delete",
         [&] {
             pulsa("ELIMINAR");
             QTest::qWaitFor([&] {
                 return !Dentro() || (Dentro()->GetDir() && Dentro()->GetDir() != nueva.GetRegistro().GetDir());
             });
             // What is in sight is another one.
             const bool otra = !Dentro() || Dentro()->GetDir() != nueva.GetRegistro().GetDir();
             if (Dentro())
                 pulsa("ACEPTAR");
             return cierra(true) + (otra && (!Dentro() || Dentro()->GetDir()) ? "" : ", still there");
         },
         "gone", "0 questions"},
    };
    QStringList visto, espera;
    for (const auto& caso : casos) {
        m_mensajes.clear();
        QVERIFY2(Abre(EMITipoMapObjeto(tipo), enPagina), caso.que);
        QCOMPARE(Dentro()->GetDir(), nueva.GetRegistro().GetDir());
        auto* nombre = Dentro()->GetControl("NAME")->findChild<QLineEdit*>();
        if (!nombre)
            nombre = qobject_cast<QLineEdit*>(Dentro()->GetControl("NAME"));
        QVERIFY(nombre);
        nombre->setFocus();
        nombre->selectAll();
        QTest::keyClicks(nombre, caso.que);
        const QString dicho = caso.haz();
        visto << QStringLiteral("%1: %2, %3 %4").arg(caso.que, dicho, guardado(), m_mensajes.join('|'));
        espera << QStringLiteral("%1: %2, %3 ").arg(caso.que, caso.visto, caso.queda);
        m_ventana.reset();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
    if (guardado() != "gone") {
        m_otro->Bloquea(nueva);
        m_otro->Elimina(nueva);
        m_otro->Confirma();
    }
    QCOMPARE(visto.join('\n'), espera.join('\n'));
}

QTEST_MAIN(tst_formularios_dentro)
#include "tst_formularios_dentro.moc"
