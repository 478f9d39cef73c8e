#include "ServidorReal.h"

#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/ErroresZatp.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDir>
#include <QTest>

using Id = ZCIdentificadorPrimario;

/// The box store with the boxes of a server, and somebody else who works on the same ones.
class tst_servidor_cajas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        QVERIFY(casa.isValid());
        qputenv("HOME", casa.path().toLocal8Bit());
        GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
        QVERIFY(servidor.Arranca());
        QList<ZCSitio*> sitios;
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(servidor.GetUrl(), "admin", "secreto", mio, sitios),
                 ErrorZatp::OK);
        QCOMPARE(otro.RemotoDevConectar(servidor.GetUrl(), "admin", "secreto", suyo, sitios), ErrorZatp::OK);
        QVERIFY(sitios.isEmpty());
        sitio = new ZCSitio;
        sitio->nombre = "ventas";
        sitio->servidor = servidor.GetUrl();
        sitio->estilo = 0;
        QVERIFY(estibador->CrearSitio(sitio));
    }
    void cleanupTestCase()
    {
        estibador->CerrarAllCajas();
        QVERIFY(servidor.Para());
    }

    void aRenameReachesWhatCanBeLocked()
    {
        ZCMapCajaDatos* datos = estibador->NewCajaDatos(sitio);
        ZCMapObjeto* tabla = datos->NewObjeto(moTabla);
        tabla->SetIdentificadorOnly(Id("P"), false);
        QVERIFY(estibador->SaveCajaDatos(datos, false));
        QCOMPARE(datos->GetBuild(), 1u);
        for (const char* nombre : {"mia", "nueva", "ajena", "sola"}) {
            ZCMapCajaAplicacion* caja = estibador->NewCajaAplicacion(sitio);
            caja->SetNombre(nombre);
            caja->AddCajaHeredada(datos);
            if (caja->GetNombre() != "sola")
                static_cast<ZCMapObjDeTabla*>(caja->NewObjeto(moRejilla))->SetIdTabla(tabla->GetFullID());
            QVERIFY(estibador->SaveCajaAplicacion(caja, caja->GetNombre() != "mia"));
            cajas[nombre] = caja;
        }
        ModificaOtro(cajas["nueva"], "de otro", true);
        ModificaOtro(cajas["ajena"], "suya", false); // and keeps the lock

        const ZCIdentificadorRef antes = tabla->GetFullID();
        QVERIFY(tabla->SetIdentificador(Id("CLIENTES"), false));
        QCOMPARE(TablaDe("mia"), tabla->GetFullID());
        QCOMPARE(TablaDe("nueva"), tabla->GetFullID());
        QCOMPARE(cajas["nueva"]->GetComentarios(), QString("de otro"));
        QVERIFY(cajas["nueva"]->EstaBloqueada() && cajas["nueva"]->IsModified());
        QCOMPARE(TablaDe("ajena"), antes);
        QVERIFY(!cajas["ajena"]->IsModified() && !cajas["ajena"]->EstaBloqueada());
        QCOMPARE(cajas["ajena"]->GetQuienBloquea(), QString("admin"));
        QCOMPARE(mensajes.size(), 1);
        QVERIFY(mensajes.first().contains("ajena") && mensajes.first().endsWith("Proyecto no modificado"));
        QVERIFY(!cajas["sola"]->EstaBloqueada());
        QVERIFY(estibador->SaveCajaAplicacion(cajas["nueva"], false));
        QCOMPARE(cajas["nueva"]->GetBuild(), 3u);
    }

    void theServersFolder()
    {
        QList<ZCMapCaja*> cabeceras;
        QVERIFY(estibador->LoadDirSitio(sitio, cabeceras));
        QCOMPARE(cabeceras.size(), 5);
        for (const ZCMapCaja* caja : qAsConst(cabeceras))
            if (caja->GetNombre() == "ajena")
                QVERIFY(caja->EstaBloqueada() && caja->GetQuienBloquea() == "admin");
        qDeleteAll(cabeceras);
        const QString id = cajas["sola"]->GetIdentificador();
        QVERIFY(estibador->CerrarCaja(cajas["sola"]));
        cajas["sola"] = estibador->LoadCajaAplicacion(sitio, id, "sola", nullptr);
        QVERIFY(cajas["sola"] && !cajas["sola"]->GetCajasHeredadas().contains(nullptr));
    }

    void aLostSessionLosesNoWork()
    {
        ZCMapCajaAplicacion* caja = cajas["nueva"];
        caja->SetComentarios("mi trabajo");
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevDesconectar(servidor.GetUrl(), mio, true), ErrorZatp::OK);
        ModificaOtro(caja, "mientras tanto", true);
        QList<ZCSitio*> sitios;
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(servidor.GetUrl(), "admin", "secreto", mio, sitios),
                 ErrorZatp::OK);
        estibador->SetSitiosDelServidor(servidor.GetUrl(), sitios);
        qDeleteAll(sitios);

        ZCMapCajaDatos* sinGuardar = estibador->NewCajaDatos(sitio);
        QVERIFY(estibador->RepararBloqueosCajas(servidor.GetUrl()));
        QVERIFY(caja->EstaBloqueada() && !caja->IsModified());
        QCOMPARE(caja->GetComentarios(), QString("mientras tanto"));
        QVERIFY(sinGuardar->EstaBloqueada());

        QString carpeta;
        QVERIFY(sitio->GetPathLocal(carpeta));
        const QStringList aparte = QDir(carpeta).entryList({caja->GetIdentificador() + ".*"}, QDir::Files);
        QCOMPARE(aparte.size(), 1);
        QFile fichero(carpeta + aparte.first());
        QVERIFY(fichero.open(QIODevice::ReadOnly));
        QDataStream s(&fichero);
        ZCMapCajaAplicacion guardada;
        QVERIFY(guardada.LoadBinary(s));
        QCOMPARE(guardada.GetComentarios(), QString("mi trabajo"));
    }

    /// The server does what it is asked, and the link is cut before the answer has come.
    void lostAnswers()
    {
        ServidorReal cortado;
        QVERIFY(cortado.Arranca({"--fail", "D09=antes*1", "--fail", "D05=durante*2"}));
        const QString url = cortado.GetUrl();
        QList<ZCSitio*> sitios;
        QString uno, dos;
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(url, "admin", "secreto", uno, sitios), ErrorZatp::OK);
        QCOMPARE(otro.RemotoDevConectar(url, "admin", "secreto", dos, sitios), ErrorZatp::OK);
        auto* compras = new ZCSitio(*sitio);
        compras->nombre = "compras";
        compras->servidor = url;
        QVERIFY(estibador->CrearSitio(compras));

        ZCMapCajaDatos* caja = estibador->NewCajaDatos(compras);
        QVERIFY(estibador->SaveCajaDatos(caja, true));
        QCOMPARE(caja->GetBuild(), 1u);
        QVERIFY(!caja->IsModified() && !caja->EstaBloqueada());

        bool releida = false;
        QVERIFY(!estibador->BloquearCaja(caja, true, releida) && !releida && !caja->EstaBloqueada());
        QByteArray datos;
        QCOMPARE(RemotoDevCajaLockAbrir(url, dos, "compras", caja->GetIdentificador(), 0, datos), ErrorZatp::OK);
        QCOMPARE(RemotoDevCajaUnlock(url, dos, caja->GetIdentificador()), ErrorZatp::OK);
        QVERIFY(estibador->BloquearCaja(caja, true, releida) && !releida);
        QVERIFY(estibador->CerrarCaja(caja));
        QVERIFY(cortado.Para());
    }

    void Anota(const QString& mensaje, int) { mensajes.append(mensaje); }

private:
    ZCIdentificadorRef TablaDe(const char* nombre)
    {
        return GetIdTablaAsociada(cajas[nombre]->GetObjeto(moRejilla, Id("REJILLA")));
    }

    /// The other session saves the box with a comment of its own.
    void ModificaOtro(const ZCMapCaja* caja, const QString& comentario, bool desbloquear)
    {
        const QString url = servidor.GetUrl(), id = caja->GetIdentificador();
        QByteArray datos;
        QCOMPARE(RemotoDevCajaLockAbrir(url, suyo, "ventas", id, 0, datos), ErrorZatp::OK);
        ZCMapCajaAplicacion suya;
        QDataStream lee(datos);
        QVERIFY(suya.LoadBinary(lee));
        if (!desbloquear)
            return;
        suya.SetBloqueada(true);
        suya.SetComentarios(comentario);
        suya.SetBuild(suya.GetBuild() + 1, QDateTime::currentDateTime());
        QByteArray nueva;
        QDataStream escribe(&nueva, QIODevice::WriteOnly);
        suya.SaveBinary(escribe);
        QCOMPARE(RemotoDevCajaGuardar(url, suyo, "ventas", id, true, nueva), ErrorZatp::OK);
    }

    ZCMapEstibador* const estibador = GetEstibador();
    ServidorReal servidor;
    QTemporaryDir casa;
    ZCGestorEnganchesClient otro;
    QString mio, suyo;
    ZCSitio* sitio = nullptr;
    QMap<QString, ZCMapCajaAplicacion*> cajas;
    QStringList mensajes;
};

QTEST_MAIN(tst_servidor_cajas)
#include "tst_servidor_cajas.moc"
