#include "core/kinds/Dibujo.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Flujo.h"
#include "core/values/ZCEnumList.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyProxyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/shell/ZCMainWindowMap.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"

#include <QComboBox>
#include <QRandomGenerator>
#include <QUndoStack>
#include <QtTest>

class VentanaDelDia : public ZCMainWindowMap
{
public:
    VentanaDelDia() : ZCMainWindowMap(QStringLiteral("tst_dia_edicion")) {}
    QString GetUrlServidor() override { return {}; }
    QString GetNombreUsuario() override { return {}; }
    QString GetIdEnganche() override { return {}; }
};

/// Somebody edits the sample solution at random, with the inspector and several windows open, while another session
/// works in it on the same server. After each step all trees show what the objects hold, and an undo has taken back its
/// own step alone. Each day begins with the solution as it is shipped.
class TestDiaEdicion : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void init();
    void cleanup();
    void aDay_data();
    void aDay();

    void Calla(const QString&, int) {} // a refused value is told in a box otherwise

private:
    using Estado = QMap<QString, QByteArray>;
    Estado GetEstado() const;
    QList<QUndoStack*> GetPilas() const;

    int Azar(int hasta) { return int(m_azar.bounded(quint32(qMax(1, hasta)))); }
    ZCMapCaja* UnaCaja() { return Azar(3) ? m_solucion.aplicacion : m_solucion.datos; }
    ZCMapObjeto* UnPrincipal();
    ZCMapObjeto* UnObjeto();
    QVariant UnValor(const ZCMapObjeto*, int propiedad);

    QString Edita();
    QString Renombra();
    QString Anade();
    QString Borra();
    QString Ordena();
    QString BorraPrincipal();
    QString AbreOCierra();
    QString LlegaOtraCaja();

    QTemporaryDir m_carpeta;
    std::unique_ptr<ServidorLocal> m_servidor;
    QString m_url, m_otro; ///< the server, and the session of somebody else there
    Solucion m_solucion{};
    QRandomGenerator m_azar;
    int m_paso = 0;
    QString m_deOtro; ///< what the other session has changed in this step
    std::unique_ptr<VentanaDelDia> m_ventana;
    ZCMapObjetoPropertyModel* m_modelo = nullptr;
    QList<QPointer<ZCMapObjetoEditView>> m_editores;
};

static bool GuardaCaja(ZCMapCaja* caja, bool desbloquear)
{
    auto* datos = qobject_cast<ZCMapCajaDatos*>(caja);
    return datos ? GetEstibador()->SaveCajaDatos(datos, desbloquear)
                 : GetEstibador()->SaveCajaAplicacion(static_cast<ZCMapCajaAplicacion*>(caja), desbloquear);
}

void TestDiaEdicion::initTestCase()
{
    qSetGlobalQHashSeed(0); // a seed leads the same way each time
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Calla(QString, int)));
}

void TestDiaEdicion::init()
{
    m_paso = 0;
    m_servidor = std::make_unique<ServidorLocal>(m_carpeta.filePath(QTest::currentDataTag()), QStringLiteral("0"));
    const Acceso acceso = m_servidor->GetAcceso();
    m_url = acceso.url;
    ZCGestorEnganchesClient otro;
    for (ZCGestorEnganchesClient* sesiones : {GetGestorEnganchesClient(), &otro}) {
        QList<ZCSitio*> sitios;
        QCOMPARE(sesiones->RemotoDevConectar(m_url, acceso.usuario, acceso.password, m_otro, sitios), ErrorZatp::OK);
        qDeleteAll(sitios);
    }
    m_solucion = CreaSolucion();
    // Pictures would take most of the time: all that there is is written after each step.
    for (int i = 0; i < m_solucion.datos->GetNumeroObjetos(moDibujo); ++i)
        m_solucion.datos->GetObjetoEn(moDibujo, i)->SetDataPropiedad(Dibujo_Imagen, ZCImagen());
    auto* sitio = new ZCSitio;
    sitio->nombre = QStringLiteral("ribera");
    sitio->servidor = m_url;
    sitio->estilo = 0;
    QVERIFY(GetEstibador()->CrearSitio(sitio));
    m_solucion.datos->SetSitio(sitio);
    m_solucion.aplicacion->SetSitio(sitio);
    QVERIFY(GuardaCaja(m_solucion.datos, false) && GuardaCaja(m_solucion.aplicacion, false));

    GetEstibador()->SetModoEdicion(true);
    m_ventana = std::make_unique<VentanaDelDia>();
    // As the program does it: older steps would bring back what the other one has replaced.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, m_ventana->GetUndoStack(), &QUndoStack::clear,
            Qt::QueuedConnection);
    auto* inspector = new ZCMapObjetoPropertyTreeView;
    m_modelo = new ZCMapObjetoPropertyModel(inspector);
    auto* visibles = new ZCMapObjetoPropertyProxyModel(inspector);
    visibles->setSourceModel(m_modelo);
    inspector->setModel(visibles);
    m_ventana->setCentralWidget(inspector);
    m_ventana->resize(600, 800);
    m_ventana->show();
}

TestDiaEdicion::Estado TestDiaEdicion::GetEstado() const
{
    Estado estado;
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas()) {
            for (const ZCMapObjeto* objeto : *caja->GetSubcaja(kind)) {
                QByteArray bytes;
                QDataStream s(&bytes, QIODevice::WriteOnly);
                s.setVersion(VersionFlujo);
                objeto->SaveBinary(s);
                estado.insert(QStringLiteral("%1 %2").arg(kind).arg(objeto->GetFullID().GetTexto()), bytes);
            }
        }
    }
    return estado;
}

QList<QUndoStack*> TestDiaEdicion::GetPilas() const
{
    QList<QUndoStack*> pilas{m_ventana->GetUndoStack()};
    for (const auto& editor : m_editores)
        if (editor)
            pilas.append(editor->GetUndoStack());
    return pilas;
}

// What is touched

ZCMapObjeto* TestDiaEdicion::UnPrincipal()
{
    const ZCMapCaja* caja = UnaCaja();
    const QList<EMITipoMapObjeto> kinds = caja->GetTiposSubcajas();
    const EMITipoMapObjeto kind = kinds.at(Azar(kinds.size()));
    return caja->GetObjetoEn(kind, Azar(caja->GetNumeroObjetos(kind)));
}

ZCMapObjeto* TestDiaEdicion::UnObjeto()
{
    ZCMapObjeto* objeto = UnPrincipal();
    for (int niveles = Azar(3); objeto && niveles > 0; --niveles) {
        const QList<EMITipoMapObjeto> kinds = objeto->GetTiposSubcajas();
        if (kinds.isEmpty())
            break;
        const EMITipoMapObjeto kind = kinds.at(Azar(kinds.size()));
        if (ZCMapObjeto* sub = objeto->GetObjetoEn(kind, Azar(objeto->GetNumeroObjetos(kind))))
            objeto = sub;
    }
    return objeto;
}

QVariant TestDiaEdicion::UnValor(const ZCMapObjeto* objeto, int i)
{
    ZCEnumList ofrecidos;
    objeto->GetItemsPropiedad(i, ofrecidos);
    switch (objeto->GetTipoDeDatoPropiedad(i)) {
    case tdIdentificador:
    case tdReferencia:
    case tdReferenciaTotal: return ofrecidos.valores.value(Azar(ofrecidos.valores.size()));
    case tdTexto: return QStringLiteral("texto %1").arg(m_paso);
    case tdFormula: return QVariant::fromValue(ZCFormula(QStringLiteral("%1+1").arg(m_paso)));
    case tdBool: return Azar(2);
    case tdInt8:
    case tdUInt8:
    case tdInt16:
    case tdUInt16:
    case tdInt32:
    case tdUInt32:
        return ofrecidos.valores.isEmpty() ? QVariant(Azar(50)) : ofrecidos.valores.at(Azar(ofrecidos.valores.size()));
    default: return {};
    }
}

// Steps. Each tells what it has done.

QString TestDiaEdicion::Edita()
{
    ZCMapObjeto* objeto = UnObjeto();
    if (!objeto)
        return {};
    m_modelo->setMapObjeto(objeto);
    const int i = Azar(objeto->GetNumeroPropiedades());
    const QModelIndex celda = Azar(4) ? m_modelo->GetIndex(i, 1) : m_modelo->GetIndex(pcComentarios, 1);
    const QVariant valor =
        m_modelo->GetPropiedadMapInfo(celda) < 0 ? QVariant(QStringLiteral("paso %1").arg(m_paso)) : UnValor(objeto, i);
    if (!(m_modelo->flags(celda) & Qt::ItemIsEditable) || !valor.isValid())
        return {};
    const QString que = QStringLiteral("edita ") + objeto->GetFullID().GetTexto() + QLatin1Char(' ') +
                        m_modelo->getDescripcionPropiedades(celda);
    m_modelo->setData(celda, valor);
    return que;
}

QString TestDiaEdicion::Renombra()
{
    ZCMapObjeto* objeto = UnObjeto();
    if (!objeto)
        return {};
    m_modelo->setMapObjeto(objeto);
    const QModelIndex celda = m_modelo->GetIndex(pcIdentificador, 1);
    if (!(m_modelo->flags(celda) & Qt::ItemIsEditable))
        return {};
    const QString que = QStringLiteral("renombra ") + objeto->GetFullID().GetTexto();
    m_modelo->setData(celda, QVariant::fromValue(ZCIdentificadorPrimario(QStringLiteral("N%1").arg(m_paso))));
    return que;
}

QString TestDiaEdicion::Anade()
{
    ZCMapObjeto* objeto = UnObjeto();
    const int kinds = objeto ? objeto->GetNumeroTiposSubObjetos() : 0;
    const EMITipoMapObjeto kind = kinds ? objeto->GetTipoSubObjeto(Azar(kinds)) : moNinguno;
    if (kind == moNinguno || ZCMapObjeto::EsObjetoAuto(kind) || ZCMapObjeto::ImpedirAltaManual(kind) ||
        objeto->EsObjetoAuto())
        return {};
    const PasoEdicion paso(ZCMapObjetoEditView::GetPila(objeto), objeto, ZCUndoCommandMO::cambioCrear, kind);
    Anuncio anuncio = Anuncio::Insercion(objeto, kind);
    anuncio.SetNuevo(objeto->NewObjeto(kind));
    return QStringLiteral("añade %1 a ").arg(kind) + objeto->GetFullID().GetTexto();
}

QString TestDiaEdicion::Borra()
{
    ZCMapObjeto* objeto = UnObjeto();
    ZCMapObjeto* dueno = objeto ? objeto->GetObjetoPadre() : nullptr;
    if (!dueno || objeto->EsObjetoAuto())
        return {};
    if (Azar(2))
        m_modelo->setMapObjeto(Azar(2) ? objeto : dueno);
    const QString que = QStringLiteral("borra ") + objeto->GetFullID().GetTexto();
    const PasoEdicion paso(ZCMapObjetoEditView::GetPila(dueno), dueno, ZCUndoCommandMO::cambioBorrar,
                           objeto->GetTipo());
    const Anuncio anuncio = Anuncio::Borrado(objeto);
    dueno->DeleteObjeto(objeto);
    return que;
}

QString TestDiaEdicion::Ordena()
{
    ZCMapObjeto* objeto = UnObjeto();
    ZCMapObjeto* dueno = objeto ? objeto->GetObjetoPadre() : nullptr;
    if (!dueno || objeto->EsObjetoAuto() || !ZCMapObjeto::EsOrdenFisico(objeto->GetTipo()) ||
        dueno->GetNumeroObjetos(objeto->GetTipo()) < 2)
        return {};
    const PasoEdicion paso(ZCMapObjetoEditView::GetPila(dueno), dueno, ZCUndoCommandMO::cambioOrdenFisico);
    const Anuncio anuncio = Anuncio::Orden(dueno);
    dueno->MoverObjeto(objeto, Azar(dueno->GetNumeroObjetos(objeto->GetTipo())));
    return QStringLiteral("ordena ") + objeto->GetFullID().GetTexto();
}

QString TestDiaEdicion::BorraPrincipal()
{
    ZCMapObjeto* objeto = UnPrincipal();
    if (!objeto || objeto->EsObjetoAuto() || Azar(3))
        return {};
    const QString que = QStringLiteral("borra del todo ") + objeto->GetFullID().GetTexto();
    ZCMapCaja* caja = objeto->GetCaja();
    auto* cambio = new ZCUndoCommandProyecto(caja, ZCUndoCommandProyecto::cambioBorrar);
    cambio->AddMOBorrado(objeto);
    const ZCUndoStacker paso(m_ventana->GetUndoStack(), cambio);
    const Anuncio anuncio = Anuncio::Borrado(objeto);
    caja->DeleteObjeto(objeto);
    return que;
}

QString TestDiaEdicion::AbreOCierra()
{
    m_editores.removeAll(nullptr);
    if (m_editores.size() > 4) {
        delete m_editores.takeAt(Azar(m_editores.size()));
        return QStringLiteral("cierra");
    }
    ZCMapObjeto* objeto = UnPrincipal();
    if (!objeto || !HayEditor(objeto->GetTipo()) || ZCMapObjetoEditView::GetVentana(objeto))
        return {};
    ZCMapObjetoEditView* editor = CreaEditor(objeto, nullptr);
    if (!editor)
        return {}; // a script
    m_editores.append(editor);
    editor->OnViewCreated();
    editor->show();
    return QStringLiteral("abre ") + objeto->GetFullID().GetTexto();
}

/// The box is saved and given back, another session changes an object in it, and the lock is taken again.
QString TestDiaEdicion::LlegaOtraCaja()
{
    if (Azar(6))
        return {};
    ZCMapCaja* caja = UnaCaja();
    const ZCMapObjeto* objeto = UnPrincipal();
    if (!objeto || objeto->GetCaja() != caja || objeto->EsObjetoAuto())
        return {};
    m_deOtro = QStringLiteral("%1 %2").arg(objeto->GetTipo()).arg(objeto->GetFullID().GetTexto());
    const EMITipoMapObjeto kind = objeto->GetTipo();
    const ZCIdentificadorPrimario id = objeto->GetIdentificador();
    const QString texto = QStringLiteral("de otro %1").arg(m_paso);
    const QString idCaja = caja->GetIdentificador();
    QByteArray datos;
    if (!GuardaCaja(caja, true) ||
        RemotoDevCajaLockAbrir(m_url, m_otro, QStringLiteral("ribera"), idCaja, 0, datos) != ErrorZatp::OK)
        return QStringLiteral("no puede guardar ") + idCaja;
    std::unique_ptr<ZCMapCaja> suya;
    if (caja == m_solucion.datos)
        suya = std::make_unique<ZCMapCajaDatos>();
    else
        suya = std::make_unique<ZCMapCajaAplicacion>();
    QDataStream lee(datos);
    suya->LoadBinary(lee);
    suya->SetBloqueada(true);
    suya->GetObjeto(kind, id)->SetComentarios(texto);
    suya->SetBuild(suya->GetBuild() + 1, QDateTime::currentDateTime());
    QByteArray nueva;
    QDataStream escribe(&nueva, QIODevice::WriteOnly);
    suya->SaveBinary(escribe);
    bool releida = false;
    if (RemotoDevCajaGuardar(m_url, m_otro, QStringLiteral("ribera"), idCaja, true, nueva) != ErrorZatp::OK ||
        !GetEstibador()->BloquearCaja(caja, true, releida) || !releida ||
        caja->GetObjeto(kind, id)->GetComentarios() != texto)
        m_deOtro = QStringLiteral("?");
    return QStringLiteral("llega ") + idCaja;
}

// The day

static void JuntaTextos(const QAbstractItemModel* model, const QModelIndex& padre, int niveles, QStringList& textos)
{
    const int filas = qMin(model->rowCount(padre), 100); // the preview of a grid has a thousand alike
    for (int i = 0; i < filas; ++i) {
        for (int c = 0; c < model->columnCount(padre); ++c)
            textos.append(model->index(i, c, padre).data().toString());
        if (niveles > 0)
            JuntaTextos(model, model->index(i, 0, padre), niveles - 1, textos);
    }
}

static bool EstaEnLista(const QWidget* vista)
{
    while (vista && !qobject_cast<const QComboBox*>(vista))
        vista = vista->parentWidget();
    return vista;
}

static QStringList TextosDe(const QWidget* ventana)
{
    QStringList textos;
    for (const auto* vista : ventana->findChildren<QAbstractItemView*>())
        // What a list offers depends on the line that is being edited.
        if (vista->model() && !EstaEnLista(vista))
            JuntaTextos(vista->model(), QModelIndex(), 1, textos);
    return textos;
}

static void Compara(const QString& que, const QStringList& a, const QStringList& b)
{
    int i = 0;
    while (i < a.size() && i < b.size() && a.at(i) == b.at(i))
        ++i;
    if (a != b)
        QFAIL(qPrintable(que + ": " + a.mid(qMax(0, i - 1), 2).join(" | ") + " -> " + b.value(i)));
}

static QString Diferencia(const QMap<QString, QByteArray>& a, const QMap<QString, QByteArray>& b)
{
    QStringList distintos;
    for (const QString& id : QSet<QString>(a.keyBegin(), a.keyEnd()) + QSet<QString>(b.keyBegin(), b.keyEnd()))
        if (a.value(id) != b.value(id))
            distintos.append(id);
    return distintos.join(QStringLiteral(", "));
}

/// What follows from a change may set off more.
static void Asienta()
{
    for (int i = 0; i < 3; ++i) {
        QCoreApplication::processEvents();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
}

void TestDiaEdicion::cleanup()
{
    qDeleteAll(m_editores);
    m_editores.clear();
    m_ventana.reset();
    GetEstibador()->CerrarAllCajas();
    m_servidor.reset();
}

void TestDiaEdicion::aDay_data() { PonSemillas(2); }

void TestDiaEdicion::aDay()
{
    QFETCH(uint, semilla);
    m_azar.seed(semilla);
    using Hace = QString (TestDiaEdicion::*)();
    static const Hace pasos[] = {&TestDiaEdicion::Edita,       &TestDiaEdicion::Edita,
                                 &TestDiaEdicion::Edita,       &TestDiaEdicion::Renombra,
                                 &TestDiaEdicion::Anade,       &TestDiaEdicion::Borra,
                                 &TestDiaEdicion::Ordena,      &TestDiaEdicion::BorraPrincipal,
                                 &TestDiaEdicion::AbreOCierra, &TestDiaEdicion::LlegaOtraCaja};
    const int cuantos = EsPruebaLarga() ? 500 : 60;
    Asienta();
    Estado antes = GetEstado();
    for (int hechos = 0; hechos < cuantos; ++m_paso) {
        const QList<QUndoStack*> pilas = GetPilas();
        QList<int> indices;
        for (const QUndoStack* pila : pilas)
            indices.append(pila->index());
        m_deOtro.clear();
        const QString que = (this->*pasos[Azar(int(std::size(pasos)))])();
        if (que.isEmpty())
            continue;
        ++hechos;
        const QString nombre = QStringLiteral("%1: %2").arg(m_paso).arg(que);
        if (qEnvironmentVariableIsSet("ZCL_CUENTA"))
            qInfo("%s", qPrintable(nombre));
        Asienta();

        const Estado despues = GetEstado();
        QUndoStack* suya = nullptr;
        const QList<QUndoStack*> quedan = GetPilas();
        for (int i = 0; i < pilas.size(); ++i)
            if (quedan.contains(pilas.at(i)) && pilas.at(i)->index() > indices.at(i)) {
                QVERIFY2(!suya, qPrintable(nombre + " makes two steps"));
                suya = pilas.at(i);
            }
        if (suya && Azar(3)) {
            suya->undo();
            Asienta();
            if (GetEstado() != antes)
                QFAIL(qPrintable(nombre + " leaves " + Diferencia(GetEstado(), antes)));
            if (Azar(2) && suya->canRedo()) {
                suya->redo();
                Asienta();
                if (GetEstado() != despues)
                    QFAIL(qPrintable(nombre + " comes back otherwise: " + Diferencia(GetEstado(), despues)));
            }
        } else if (!m_deOtro.isEmpty()) {
            QCOMPARE(Diferencia(despues, antes), m_deOtro);
        } else if (!suya) {
            if (despues != antes)
                QFAIL(qPrintable(nombre + " changes without a step: " + Diferencia(despues, antes)));
        }
        if (Azar(8) == 0) { // an older one, of any window
            QUndoStack* pila = GetPilas().at(Azar(GetPilas().size()));
            for (int n = Azar(4); n > 0; --n)
                Azar(3) ? pila->undo() : pila->redo();
        }
        Asienta();
        antes = GetEstado();

        // What is shown is what would be shown if it were made anew.
        const QStringList inspector = TextosDe(m_ventana.get());
        m_modelo->setMapObjeto(m_modelo->GetMapObjetoMostrado());
        Compara(nombre + " is not seen in the inspector", inspector, TextosDe(m_ventana.get()));
        for (const auto& editor : qAsConst(m_editores)) {
            if (!editor)
                continue;
            const QStringList textos = TextosDe(editor);
            editor->Reset();
            Compara(nombre + " is not seen in a window", textos, TextosDe(editor));
        }
        if (QTest::currentTestFailed())
            return;
        if (GetEstado() != antes)
            QFAIL(qPrintable("after " + nombre + " a window changes " + Diferencia(GetEstado(), antes)));
    }
}

QTEST_MAIN(TestDiaEdicion)
#include "tst_dia_edicion.moc"
