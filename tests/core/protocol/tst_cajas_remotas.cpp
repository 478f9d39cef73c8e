#include "ServidorDePrueba.h"

#include "core/model/ZCMapObjeto.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZCSocketException.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/store/ZCMapEstibador.h"

#include <QDir>
#include <QTemporaryDir>
#include <QtTest>

using Guion = ServidorDePrueba::Guion;

namespace {

QByteArray Datos(const ZCMapCaja& caja)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    caja.SaveBinary(s);
    return bytes;
}

/// A value as it travels: its length, then itself.
QByteArray ValorEnviado(const QByteArray& bytes)
{
    QByteArray valor;
    QDataStream s(&valor, QIODevice::WriteOnly);
    s << bytes;
    return valor;
}

QByteArray Enviada(const QByteArray& datos) { return ValorEnviado(qCompress(datos)); }

} // namespace

/// What the box store makes of boxes that arrive whole, cut or twice.
class TestCajasRemotas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        QVERIFY(m_casa.isValid());
        qputenv("HOME", m_casa.path().toLocal8Bit());
    }
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void unaRelecturaCortadaNoCambiaNada();
    void unaCajaPorIdentificador();

private:
    QTemporaryDir m_casa;
    ZCSitio m_sitio;
};

void TestCajasRemotas::unaRelecturaCortadaNoCambiaNada()
{
    ZCMapEstibador* const estibador = GetEstibador();
    ZCMapCajaDatos* caja = estibador->NewCajaDatos();
    caja->SetIdentificador("x.zcd");
    caja->SetAlias("ventas");
    caja->NewObjeto(moTabla)->SetIdentificadorOnly(ZCIdentificadorPrimario("NUEVA"), false);
    const QByteArray nueva = Datos(*caja);
    caja->DeleteAllObjetos();
    ZCMapObjeto* const vieja = caja->NewObjeto(moTabla);
    vieja->SetIdentificadorOnly(ZCIdentificadorPrimario("VIEJA"), false);
    caja->SetBloqueada(false);

    const QByteArray pide = "ZD05 sid ventas x.zcd 0\n", lockDado = Hex("01 0005 01");
    const Guion devuelve{Recibe("ZD0b sid x.zcd\n"), Envia(Hex("01 000b"))};
    m_sitio.nombre = "ventas";
    m_sitio.estilo = 0;
    caja->SetSitio(&m_sitio);
    const auto bloquea = [&](const ServidorDePrueba& servidor) {
        m_sitio.servidor = servidor.Url();
        GetGestorEnganchesClient()->NewEnganche(m_sitio.servidor, "ana", "sid");
        bool releida = false;
        const bool bloqueada = estibador->BloquearCaja(caja, false, releida);
        return bloqueada == releida && bloqueada == caja->EstaBloqueada() ? int(bloqueada) : -1;
    };
    // The box itself is cut, or the link while it comes, and once more when the call is repeated.
    for (int i = 1; i <= 20; ++i) {
        const QByteArray enviada = Enviada(nueva);
        ServidorDePrueba corta(
            {{Recibe(pide), Envia(lockDado + Enviada(nueva.left(nueva.size() * i / 21)))}, devuelve});
        QCOMPARE(bloquea(corta), 0);
        QCOMPARE(corta.Errores(), QByteArray());
        const Guion rota{Recibe(pide), Envia(lockDado + enviada.left(enviada.size() * i / 21)), Corta()};
        ServidorDePrueba cortado({rota, rota, devuelve});
        QCOMPARE(bloquea(cortado), 0);
        QCOMPARE(cortado.Errores(), QByteArray());
        QCOMPARE(estibador->GetObjeto(moTabla, QStringLiteral("ventas/VIEJA")), vieja);
        QVERIFY(caja->IsModified());
    }
    ServidorDePrueba entera({{Recibe(pide), Envia(lockDado + Enviada(nueva))}});
    QCOMPARE(bloquea(entera), 1);
    QVERIFY(!caja->IsModified() && !estibador->GetObjeto(moTabla, QStringLiteral("ventas/VIEJA")));
    QVERIFY(estibador->GetObjeto(moTabla, QStringLiteral("ventas/NUEVA")));
    QString carpeta;
    QVERIFY(m_sitio.GetPathLocal(carpeta));
    QCOMPARE(QDir(carpeta).entryList(QDir::Files).size(), 1); // what was not saved here
}

void TestCajasRemotas::unaCajaPorIdentificador()
{
    ZCMapEstibador* const estibador = GetEstibador();
    ZCMapCajaDatos nueva;
    nueva.SetBloqueada(true);
    nueva.SetIdentificador("x.zcd");
    nueva.SetAlias("ventas");
    nueva.NewObjeto(moTabla)->SetIdentificadorOnly(ZCIdentificadorPrimario("P"), false);
    const QByteArray datos = Datos(nueva);
    nueva.SetIdentificador("../x.zcd");
    const QByteArray fuera = Datos(nueva);
    ZCMapCajaDatos sinContenido;
    sinContenido.SetBloqueada(true);
    sinContenido.SetIdentificador("");
    sinContenido.SetBuild(0, {});

    // Each time as a session asks for it, with the box next in the reply.
    ServidorDePrueba servidor({{Envia(Enviada(datos)), Envia(Enviada(datos)), Envia(Enviada(Datos(sinContenido))),
                                Envia(Enviada(fuera)), Envia(Enviada(datos).chopped(9)), Corta()}});
    ZCZatpClientSocket conexion;
    QVERIFY(conexion.Conecta(servidor.Url(), "sid", true));
    ZCMapCajaDatos* caja = estibador->LoadCajaDatosFromZatp(conexion, nullptr);
    QVERIFY(caja && !caja->IsModified() && !caja->GetSitio());
    QCOMPARE(estibador->GetCaja("x.zcd"), caja);
    QCOMPARE(estibador->LoadCajaDatosFromZatp(conexion, nullptr), caja);

    // "Your copy is current": the session fills it from what it has kept.
    ZCMapCajaDatos* vacia = estibador->LoadCajaDatosFromZatp(conexion, nullptr);
    QVERIFY(vacia && vacia != caja && vacia->GetIdentificador().isEmpty());
    QDataStream s(datos);
    QVERIFY(vacia->LoadBinary(s));
    QCOMPARE(estibador->UnificaCaja(vacia), caja);
    QVERIFY(estibador->GetObjeto(moTabla, QStringLiteral("ventas/P")));

    QVERIFY(!estibador->LoadCajaDatosFromZatp(conexion, nullptr));
    QVERIFY_EXCEPTION_THROWN(estibador->LoadCajaDatosFromZatp(conexion, nullptr), ZCSocketException);
    QCOMPARE(estibador->GetCajasDatos(), QList<ZCMapCaja*>{caja});
    conexion.Cleanup();
    conexion.Cierra();
}

QTEST_MAIN(TestCajasRemotas)
#include "tst_cajas_remotas.moc"
