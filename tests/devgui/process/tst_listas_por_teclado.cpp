/*
 * Takes the instruction lists of the sample solution one after another, types each of them again
 * into its edit window and compares the result with what stood there. Then it works the sample's
 * day on two fresh local servers, the first with the installed boxes and the second with the
 * retyped ones, and both days must say and record the same. The slots depend on their order:
 * byKeyboardAlone leaves the retyped boxes as bytes in m_reescritas, and theDayRunsWithThem needs
 * nothing else from it, so it may close the boxes that m_solucion points to.
 */
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/ServidorLocal.h"
#include "tests/clientgui/runner/RegistrosDeRibera.h"
#include "tests/devgui/process/LineasPorTeclado.h"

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

void tst_listas_por_teclado::byKeyboardAlone()
{
    const QList<ZCMapObjeto*> listas = GetListas(m_solucion);
    // Without this minimum the loop below could pass by having nothing to do.
    QVERIFY(listas.size() >= 5);
    // Offered only below a form: whoever wants it in a process writes it there, and copies it.
    ZCMapObjeto* factura = m_solucion.aplicacion->GetObjeto(moFormulario, QLatin1String("FACTURA"));
    ZCMapObjeto* manejador = factura->NewObjeto(moEventoSlot);
    {
        const auto ventana = Abre(manejador);
        const QString error = EscribeLineas(GetArbol(*ventana), {{ciInterfazDoAltaModificacion, {}, {}}}, false);
        QVERIFY2(error.isEmpty(), qPrintable(error));
        // Copied before the handler is deleted, so the line outlives it and the boxes are later
        // written without this extra handler. The inner block also closes the window before its
        // object goes.
        ventana->Copiar();
    }
    factura->DeleteObjeto(manejador);
    for (ZCMapObjeto* lista : listas) {
        const QString nombre = lista->GetFullID().GetTexto() + QLatin1Char(' ') + lista->GetIdentificador().GetTexto();
        const QString original = TextoDe(lista);
        const QVector<LineaEscrita> lineas = LeeLineas(lista);
        // Text, lines and number of variables have to be taken before the instructions are
        // deleted, since they are the measure for what is typed.
        const int variables = lista->GetObjetoPrincipal()->GetNumeroObjetos(moVariable);
        lista->DeleteAllObjetos(moInstruccion);
        const auto ventana = Abre(lista);
        const QString error = EscribeLineas(GetArbol(*ventana), lineas, false);
        QVERIFY2(error.isEmpty(), qPrintable(nombre + QLatin1String(": ") + error));
        if (TextoDe(lista) != original)
            QFAIL(qPrintable(nombre + QLatin1Char('\n') + TextoDe(lista) + QLatin1String("\ninstead of\n") + original));
        // Typing may neither add variables to the owner of the list nor lose any, even when the
        // text of the lines agrees.
        QCOMPARE(lista->GetObjetoPrincipal()->GetNumeroObjetos(moVariable), variables);
    }
    // The identifier is the key because Cambia opens and stores a box on the server under that
    // name.
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        m_reescritas.insert(caja->GetIdentificador(), DatosDeCaja(caja));
}

/// Puts the boxes in the place of those that a server has.
static void Cambia(const Acceso& acceso, const QMap<QString, QByteArray>& cajas)
{
    const QString nombre = QStringLiteral("ribera"), que = QStringLiteral("No se puede cambiar la solución");
    const QString desarrollo = EntraADesarrollar(acceso, que);
    // Each box is opened for change on the server only to learn its version and build. The retyped
    // box then takes the same version and the next build, so a box that stands at build 7 there is
    // stored as build 8.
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
    // The boxes loaded from the bytes are let go before the solution is installed from what the
    // server now holds.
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
    // Fails when byKeyboardAlone has not got to its end, since the day would then run without the
    // retyped boxes.
    QCOMPARE(m_reescritas.size(), 2);
    GetEstibador()->CerrarAllCajas();
    GetEstibador()->SetModoEdicion(false);
    // The flag of the loop serves as index: 0 is the day with the installed boxes, 1 the day with
    // the retyped ones.
    QStringList dichos, registros[2];
    for (const bool reescritas : {false, true}) {
        try {
            // Declared before the server, so the server is gone when the folder is removed.
            const QTemporaryDir carpeta;
            const ServidorLocal servidor(carpeta.filePath(QStringLiteral("muestra")), QStringLiteral("0"));
            QString dicho;
            QTextStream salida(&dicho);
            Instala(servidor.GetAcceso(), salida);
            // Closes what the installation has left open here, before the boxes on the server are
            // changed or used.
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
