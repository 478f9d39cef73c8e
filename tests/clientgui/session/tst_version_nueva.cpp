#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Campo.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Solucion.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QtTest>

/// The application gets another version while somebody works with it.
class tst_version_nueva : public QObject
{
    Q_OBJECT
public slots:
    void mensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void whoWorksGoesOn();

private:
    /// Saves a changed box and installs it. A code of the protocol.
    unsigned short Instala(const QString& id, const std::function<void(ZCMapCaja&)>& cambia);

    std::unique_ptr<ClienteRibera> m_ribera;
    QStringList m_mensajes;
};

static const auto datosNuevos = QStringLiteral("ribera.zcd"), appNueva = QStringLiteral("ribera.zca");

unsigned short tst_version_nueva::Instala(const QString& id, const std::function<void(ZCMapCaja&)>& cambia)
{
    const Acceso& acceso = m_ribera->GetAcceso();
    ZCGestorEnganchesClient gestor;
    QString enganche;
    QList<ZCSitio*> sitios;
    QByteArray datos;
    if (gestor.RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, enganche, sitios) ||
        RemotoDevCajaLockAbrir(acceso.url, enganche, "ribera", id, 0, datos))
        return ErrorZatp::errorSocket;
    qDeleteAll(sitios);
    const std::unique_ptr<ZCMapCaja> caja(id == datosNuevos ? static_cast<ZCMapCaja*>(new ZCMapCajaDatos)
                                                            : new ZCMapCajaAplicacion);
    QDataStream s(datos);
    caja->LoadBinary(s);
    caja->SetBloqueada(true);
    cambia(*caja);
    caja->SetBuild(caja->GetBuild() + 1, QDateTime::currentDateTime());
    QList<ZCInstanciaDatos> instancias;
    QList<ZCInstanciaApp> aplicaciones;
    unsigned short error = RemotoDevCajaGuardar(acceso.url, enganche, "ribera", id, true, DatosDeCaja(caja.get()));
    if (!error)
        RemotoAdminInstalarSolucion(acceso.url, enganche, "ribera", instancias, aplicaciones, &error);
    gestor.RemotoDevDesconectar(acceso.url, enganche, false);
    return error;
}

void tst_version_nueva::whoWorksGoesOn()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::SalidaDebugErrores, this,
                                       SLOT(mensaje(QString, int)));
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    ZCMainSucursalRunApp* raiz = cliente->GetRaiz();
    const std::unique_ptr<ZCClientFicha> ficha = cliente->NuevaFicha("CLIENTES");
    const int nombre = ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NAME"));
    QVERIFY(ficha->Leer(3));
    ficha->SetCampo(nombre, QString("Bar Nuevo"));

    const ZCIdentificadorPrimario proceso("CLASIFICAR_CLIENTES");
    QCOMPARE(Instala(datosNuevos, [](ZCMapCaja& caja) { caja.NewObjeto(moProceso); }), ErrorZatp::OK);
    QCOMPARE(Instala(appNueva, [&](ZCMapCaja& caja) { QVERIFY(caja.DeleteObjeto(moProceso, proceso)); }),
             ErrorZatp::OK);
    QVERIFY(raiz->IsEngancheActivo());
    QCOMPARE(m_mensajes, QStringList());

    // What has gone is refused by its name.
    ZCDato resultado;
    QVERIFY(!raiz->ServerRunProcesoSinOrigen(proceso, 0, nullptr, resultado, nullptr, nullptr));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("CLASIFICAR_CLIENTES"), qPrintable(m_mensajes.first()));

    // Tables have to wait.
    const auto alarga = [](ZCMapCaja& caja) {
        ZCMapObjeto* campo = caja.GetObjeto(moTabla, ZCIdentificadorPrimario("CLIENTES"))
                                 ->GetObjeto(moCampo, ZCIdentificadorPrimario("NAME"));
        SetLongitudCampoOnly(campo, GetLongitudCampo(campo) + 8);
    };
    QCOMPARE(Instala(datosNuevos, alarga), ErrorZatp::errorInstanciaConEnganches);

    // With a lost session he signs in again, and what he has typed is stored.
    m_ribera->Mata();
    m_ribera->Reinicia();
    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche, motivo;
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ErrorZatp::OK);
    QVERIFY2(cliente->Renueva(enganche, &motivo), qPrintable(motivo));
    unsigned int trn = 0;
    QVERIFY(raiz->IniciarTransaccion("nuevo", &trn) && ficha->Modificar(trn) && raiz->FinalizarTransaccion(trn));
    const std::unique_ptr<ZCClientFicha> otra = cliente->NuevaFicha("CLIENTES");
    QString guardado;
    QVERIFY(otra->Leer(3));
    otra->GetCampo(nombre, guardado);
    QCOMPARE(guardado, QString("Bar Nuevo"));

    // Whoever has the old formula would go on adding up by it.
    const auto encarece = [](ZCMapCaja& caja) {
        SetFormulaCampo(caja.GetObjeto(moTabla, ZCIdentificadorPrimario("LINEAS"))
                            ->GetObjeto(moCampo, ZCIdentificadorPrimario("IMPORTE")),
                        ZCFormula("#CANTIDAD*#PRECIO+1"));
    };
    QCOMPARE(Instala(datosNuevos, encarece), ErrorZatp::errorInstanciaConEnganches);
    m_ribera->Mata();
    m_ribera->Reinicia();
    QCOMPARE(Instala(datosNuevos, encarece), ErrorZatp::OK);
    const Acceso& ahora = m_ribera->GetAcceso();
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(ahora.url, ahora.usuario, ahora.password, enganche),
             ErrorZatp::OK);
    QVERIFY(!cliente->Renueva(enganche, &motivo));
    QVERIFY2(motivo.startsWith("La aplicación ha cambiado"), qPrintable(motivo));
    QVERIFY(!raiz->IniciarTransaccion("vieja", &trn)); // nor does it write any more
}

QTEST_MAIN(tst_version_nueva)
#include "tst_version_nueva.moc"
