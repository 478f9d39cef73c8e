#include "basegui/app/ZCMainWindow.h"
#include "basegui/editors/ZCComboTree.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCFormula.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/editors/values/ZCMapItemsPropiedadModel.h"
#include "devgui/process/ZCMapInstruccionesModel.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/ServidorLocal.h"
#include "tests/clientgui/runner/RegistrosDeRibera.h"
#include "tests/devgui/process/ListasDeInstrucciones.h"

#include <QComboBox>
#include <QSpinBox>

/// Every list of instructions of the sample solution is written anew with the keyboard alone, and its day runs with
/// them.
class tst_listas_por_teclado : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void byKeyboardAlone();
    void theDayRunsWithThem();

private:
    Solucion m_solucion{};
    std::unique_ptr<ZCMainWindow> m_ventana;
    QMap<QString, QByteArray> m_reescritas; ///< the boxes, with their lists written anew
};

void tst_listas_por_teclado::initTestCase()
{
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    m_ventana = std::make_unique<ZCMainWindow>(QStringLiteral("tst_listas_por_teclado"));
}

/// Arrows open the branches that lead to it.
static bool EligeEnArbol(ZCComboTree* lista, const QString& valor, EMITipoDeDato tipo)
{
    const auto total = ZCMapDelegate::StringVariableToVariant(valor, tipo).value<ZCIdentificadorTotal>();
    const auto* modelo = qobject_cast<const ZCMapItemsPropiedadModel*>(lista->model());
    const QModelIndex buscado = modelo ? modelo->GetIndexObjeto(total.GetMapObjeto()) : QModelIndex();
    const bool hay = buscado.isValid();
    Pulsa(Qt::Key_Space);
    QTreeView* arbol = lista->GetTreeView();
    for (int i = 0; buscado.isValid() && i < 500; ++i) {
        const QModelIndex actual = arbol->currentIndex();
        if (actual == buscado.siblingAtColumn(actual.column()))
            break;
        bool dentro = false;
        for (QModelIndex padre = buscado.parent(); padre.isValid(); padre = padre.parent())
            dentro = dentro || padre == actual.siblingAtColumn(0);
        QTest::keyClick(arbol, dentro && !arbol->isExpanded(actual) ? Qt::Key_Right : Qt::Key_Down);
    }
    QTest::keyClick(arbol, Qt::Key_Return);
    return hay; // the model is another one by now
}

/// The value of parameter n, in the editor that has the keyboard.
static bool EscribeParametro(const ZCMapObjeto* linea, int n, const QString& valor)
{
    QWidget* donde = QApplication::focusWidget();
    const EMITipoDeDato tipo = linea->ResuelveTipoDeDatoPropiedad(n);
    if (auto* lista = qobject_cast<QComboBox*>(donde); lista && !lista->isEditable()) {
        if (auto* arbol = qobject_cast<ZCComboTree*>(lista))
            return EligeEnArbol(arbol, valor, tipo);
        Pulsa(Qt::Key_Home); // a long list is filled at the first key
        int fila = -1;
        for (int i = 0; i < lista->count(); ++i)
            if (ZCMapDelegate::VariantToStringVariable(lista->itemData(i), tipo) == valor)
                fila = i;
        return EligeEnLista(lista, fila);
    }
    if (auto* numero = qobject_cast<QSpinBox*>(donde)) {
        numero->selectAll();
        Escribe(valor);
        return true;
    }
    QString mostrado = valor;
    if (tipo == tdFormula)
        ZCFormula::CambiaIdCajaPorNombreCaja(valor, mostrado);
    Pulsa(Qt::Key_A, Qt::ControlModifier);
    Escribe(mostrado);
    return true;
}

/// What a line was, to be written again.
struct LineaEscrita
{
    int comando;
    QStringList parametros;
    QVector<LineaEscrita> bloque;
};

static QVector<LineaEscrita> LeeLineas(const ZCMapObjeto* dueno)
{
    QVector<LineaEscrita> lineas;
    const ZCSublista* lista = dueno->GetSublista(moInstruccion);
    for (int i = 0; lista && i < lista->size(); ++i) {
        LineaEscrita linea{GetComandoInstruccion(lista->at(i)), {}, LeeLineas(lista->at(i))};
        for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(lista->at(i)); ++n)
            linea.parametros.append(ValorDe(lista->at(i), n));
        lineas.append(linea);
    }
    return lineas;
}

static QString EscribeLineas(ZCInstruccionesTreeView* arbol, const QVector<LineaEscrita>& lineas, bool hayPrimera)
{
    const auto* modelo = qobject_cast<const ZCMapInstruccionesModel*>(arbol->model());
    for (const LineaEscrita& linea : lineas) {
        if (!hayPrimera)
            Pulsa(Qt::Key_Return, Qt::ControlModifier);
        hayPrimera = false;
        const QPersistentModelIndex fila(arbol->currentIndex().siblingAtColumn(0));
        Pulsa(Qt::Key_Return);
        auto* comandos = qobject_cast<QComboBox*>(QApplication::focusWidget());
        if (!comandos)
            return QStringLiteral("no keyboard in the panel");
        if (comandos->findData(linea.comando) < 0) {
            // It comes from elsewhere, and takes the place of the new line.
            Pulsa(Qt::Key_Return);
            qobject_cast<ZCMapInstruccionesEditView*>(arbol->window())->Pegar(false);
            Pulsa(Qt::Key_Up);
            Pulsa(Qt::Key_Delete);
            if (GetComandoInstruccion(modelo->GetInstruccion(arbol->currentIndex())) != linea.comando)
                return QStringLiteral("command %1 is not in the clipboard").arg(linea.comando);
            continue;
        }
        if (comandos->currentData().toInt() != linea.comando &&
            !EligeEnLista(comandos, comandos->findData(linea.comando)))
            return QStringLiteral("no command %1").arg(linea.comando);
        Pulsa(Qt::Key_Tab);
        const ZCMapObjeto* o = modelo->GetInstruccion(fila);
        for (int n = 1; n <= linea.parametros.size(); ++n) {
            const QString& valor = linea.parametros.at(n - 1);
            if (ValorDe(o, n) != valor && !EscribeParametro(o, n, valor)) {
                QStringList ofrecidos;
                const auto* lista = qobject_cast<QComboBox*>(QApplication::focusWidget());
                for (int i = 0; lista && i < lista->count(); ++i)
                    ofrecidos.append(lista->itemText(i));
                return QStringLiteral("%1: parameter %2 is not \"%3\", there is %4")
                    .arg(GetDescripcionComandoInstruccion(o), QString::number(n), valor,
                         ofrecidos.join(QLatin1Char('|')));
            }
            Pulsa(Qt::Key_Tab);
            if (ValorDe(o, n) != valor)
                return QStringLiteral("%1: parameter %2 became \"%3\" instead of \"%4\"")
                    .arg(GetDescripcionComandoInstruccion(o), QString::number(n), GetParamInstruccion(o, n), valor);
        }
        Pulsa(Qt::Key_Return);
        if (QApplication::focusWidget() != arbol)
            return QStringLiteral("no way back to the tree");
        if (linea.bloque.isEmpty())
            continue;
        Pulsa(Qt::Key_Down); // the first line of the block is there
        const QString error = EscribeLineas(arbol, linea.bloque, true);
        if (!error.isEmpty())
            return error;
        for (int i = 0; i < 20 && arbol->currentIndex().siblingAtColumn(0) != fila; ++i)
            Pulsa(Qt::Key_Left);
    }
    return {};
}

void tst_listas_por_teclado::byKeyboardAlone()
{
    const QList<ZCMapObjeto*> listas = GetListas(m_solucion);
    QVERIFY(listas.size() >= 5);
    // Offered only below a form: whoever wants it in a process writes it there, and copies it.
    ZCMapObjeto* factura = m_solucion.aplicacion->GetObjeto(moFormulario, QLatin1String("FACTURA"));
    ZCMapObjeto* manejador = factura->NewObjeto(moEventoSlot);
    {
        const auto ventana = Abre(manejador);
        const QString error = EscribeLineas(GetArbol(*ventana), {{ciInterfazDoAltaModificacion, {}, {}}}, false);
        QVERIFY2(error.isEmpty(), qPrintable(error));
        ventana->Copiar();
    }
    factura->DeleteObjeto(manejador);
    for (ZCMapObjeto* lista : listas) {
        const QString nombre = lista->GetFullID().GetTexto() + QLatin1Char(' ') + lista->GetIdentificador().GetTexto();
        const QString original = TextoDe(lista);
        const QVector<LineaEscrita> lineas = LeeLineas(lista);
        const int variables = lista->GetObjetoPrincipal()->GetNumeroObjetos(moVariable);
        lista->DeleteAllObjetos(moInstruccion);
        const auto ventana = Abre(lista);
        const QString error = EscribeLineas(GetArbol(*ventana), lineas, false);
        QVERIFY2(error.isEmpty(), qPrintable(nombre + QLatin1String(": ") + error));
        if (TextoDe(lista) != original)
            QFAIL(qPrintable(nombre + QLatin1Char('\n') + TextoDe(lista) + QLatin1String("\ninstead of\n") + original));
        QCOMPARE(lista->GetObjetoPrincipal()->GetNumeroObjetos(moVariable), variables);
    }
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        m_reescritas.insert(caja->GetIdentificador(), DatosDeCaja(caja));
}

/// Puts the boxes in the place of those that a server has.
static void Cambia(const Acceso& acceso, const QMap<QString, QByteArray>& cajas)
{
    const QString nombre = QStringLiteral("ribera"), que = QStringLiteral("No se puede cambiar la solución");
    QString desarrollo;
    QList<ZCSitio*> sitios;
    Exige(
        GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, desarrollo, sitios),
        que);
    qDeleteAll(sitios);
    for (auto i = cajas.cbegin(); i != cajas.cend(); ++i) {
        QByteArray datos;
        Exige(RemotoDevCajaLockAbrir(acceso.url, desarrollo, nombre, i.key(), 0, datos), que);
        ZCMapCaja hay;
        QDataStream s(datos);
        hay.LoadBinaryInfoDir(s);
        ZCMapCaja* caja = GetEstibador()->LoadCajaFromData(i.value());
        caja->SetBloqueada(true);
        caja->SetVersion(hay.GetVersion());
        caja->SetBuild(hay.GetBuild() + 1, QDateTime::currentDateTime());
        Exige(RemotoDevCajaGuardar(acceso.url, desarrollo, nombre, i.key(), true, DatosDeCaja(caja)), que);
    }
    GetEstibador()->CerrarAllCajas();
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> aplicaciones;
    unsigned short error = 0;
    if (!RemotoAdminInstalarSolucion(acceso.url, desarrollo, nombre, datos, aplicaciones, &error))
        throw Aviso{GetDescripcionErrorZatp(error)};
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, desarrollo, false);
}

/// Last, since it closes the boxes.
void tst_listas_por_teclado::theDayRunsWithThem()
{
    QCOMPARE(m_reescritas.size(), 2);
    GetEstibador()->CerrarAllCajas();
    GetEstibador()->SetModoEdicion(false);
    QStringList dichos, registros[2];
    for (const bool reescritas : {false, true}) {
        try {
            const QTemporaryDir carpeta;
            const ServidorLocal servidor(carpeta.filePath(QStringLiteral("muestra")), QStringLiteral("0"));
            QString dicho;
            QTextStream salida(&dicho);
            Instala(servidor.GetAcceso(), salida);
            GetEstibador()->CerrarAllCajas();
            if (reescritas)
                Cambia(servidor.GetAcceso(), m_reescritas);
            Trabaja(servidor.GetAcceso(), salida);
            dichos.append(dicho);
            registros[reescritas] = RegistrosDeRibera(servidor.GetAcceso());
        } catch (const Aviso& aviso) {
            QFAIL(qPrintable(aviso.texto));
        }
        GetEstibador()->CerrarAllCajas();
    }
    QCOMPARE(dichos.at(1), dichos.at(0));
    QCOMPARE(registros[1], registros[0]);
}

QTEST_MAIN(tst_listas_por_teclado)
#include "tst_listas_por_teclado.moc"
