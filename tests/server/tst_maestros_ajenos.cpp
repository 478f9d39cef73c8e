#include "SolucionDePrueba.h"

#include "core/kinds/Tabla.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/ErroresZatp.h"

#include <QTest>

using namespace ErrorZatp;

/// Two people write records that belong together, and either may commit or give up.
class tst_maestros_ajenos : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        centros = Tabla("CENTROS", ttSubMaestro);
        PonEnlace(centros, "CLIENTE", s.clientes);
        PonPropiedad(PonCampo(centros, {"ID", tcAlfa40, 2}), Campo_CampoPadre, Id("CLIENTE"));
        PonIndice(centros, "ID", tiClaveUnica, {"CLIENTE", "ID"});
        repartos = Tabla("REPARTOS", ttExtension);
        PonCampo(repartos, {"ID", tcAlfa40, 4});
        PonIndice(repartos, "ID", tiClaveUnica, {"ID"});
        QVERIFY(servidor.Arranca());
        url = servidor.GetUrl();
        instancia = s.Instala(url);
        a = s.Conecta(url, instancia);
        b = s.Conecta(url, instancia);
        QVERIFY(!a.isEmpty() && !b.isEmpty());
    }
    void cleanupTestCase() { QVERIFY(servidor.Para()); }

    void unaFichaNuevaNoTieneDetallesDeOtrosHastaQueSeConfirma()
    {
        for (const bool confirma : {true, false}) {
            const unsigned int trn = Inicia(a);
            ZCRegistro cliente = s.Cliente("Ana");
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
            QCOMPARE(Pide(a, trn, Codigo(cliente)), OK);
            QCOMPARE(Pide(b, Codigo(cliente)), errorFichaOcupada);
            QCOMPARE(Termina(a, trn, confirma), OK);
            QCOMPARE(Pide(b, Codigo(cliente)), OK); // an import may bring orders first
            QCOMPARE(Lee(s.clientes, cliente.GetDir()), confirma ? OK : errorFichaInexistente);
        }
    }

    void quienCambiaOtraCosaNoDetieneANadie()
    {
        ZCRegistro cliente = Nuevo();
        const unsigned int trn = Inicia(a);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
        s.Pon(cliente, "NAME", "Berta");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, cliente), OK);
        QCOMPARE(Pide(b, Codigo(cliente), 0), OK); // it adds nothing to the balance
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
    }

    void unCodigoCambiadoOQuitadoPuedeVolver()
    {
        for (const bool borra : {true, false}) {
            ZCRegistro cliente = Nuevo();
            const QString antes = Codigo(cliente);
            const unsigned int trn = Inicia(a);
            QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
            s.Pon(cliente, "ID", "0NUEVO");
            QCOMPARE(borra ? RemotoRunFichaBaja(url, a, trn, cliente)
                           : RemotoRunFichaModificacion(url, a, trn, cliente),
                     OK);
            QCOMPARE(Pide(b, antes, 0), errorFichaOcupada);
            QCOMPARE(Pide(b, "0NUEVO", 0), borra ? OK : errorFichaOcupada);
            QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
            QCOMPARE(Pide(b, antes, 0), OK);
        }
    }

    void unMaestroNoSeVaMientrasPuedenVolverSusDetalles()
    {
        for (const bool borra : {true, false}) {
            ZCRegistro cliente = Nuevo();
            ZCRegistro pedido = s.Pedido(Siguiente(), Codigo(cliente), 0),
                       otro = s.Pedido(Siguiente(), Codigo(cliente), 0);
            unsigned int trn = Inicia(a);
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, otro), OK);
            QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);

            // Each of two people takes one away, and neither is in the other's way.
            trn = Inicia(a);
            QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, pedido), OK);
            s.Pon(pedido, "CLIENTE", "");
            QCOMPARE(borra ? RemotoRunFichaBaja(url, a, trn, pedido) : RemotoRunFichaModificacion(url, a, trn, pedido),
                     OK);
            const unsigned int suya = Inicia(b);
            QCOMPARE(RemotoRunFichaBaja(url, b, suya, otro), OK);
            QCOMPARE(RemotoRunTrnFin(url, b, suya), OK);
            QCOMPARE(Borra(b, cliente), errorFichaOcupada);
            QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
            QCOMPARE(Borra(b, cliente), errorFichaTieneHistoricos);
            QCOMPARE(Borra(b, pedido), OK);
            QCOMPARE(Borra(b, cliente), OK);
        }
    }

    /// Forms start processes that write for their new record.
    void enUnaMismaEntradaNadieEspera()
    {
        ZCGestorEnganchesClient gestor;
        QString raiz;
        QCOMPARE(gestor.RemotoRunConectar(url, "admin", "secreto", raiz), OK);
        QStringList sesiones;
        for (int i = 0; i < 2; ++i) {
            ZCInstanciaDatos datos;
            ConexionInstancia conexion;
            QCOMPARE(RemotoRunReConectarDatos(url, raiz, instancia, true, 0, QString(), datos, conexion), OK);
            sesiones << conexion.enganche;
        }
        const unsigned int trn = Inicia(sesiones.first());
        ZCRegistro cliente = s.Cliente("Ana");
        QCOMPARE(RemotoRunFichaAlta(url, sesiones.first(), trn, cliente), OK);
        QCOMPARE(Pide(sesiones.last(), Codigo(cliente), 0), OK);
        QCOMPARE(RemotoRunTrnFin(url, sesiones.first(), trn), OK);
    }

    void nadieHeredaLoQueDejaOtro()
    {
        // An order, a branch and a delivery name the codes that would come next.
        const ZCRegistro ultimo = Nuevo();
        const auto codigo = [&ultimo](unsigned int n) {
            ZCRegistro otro(ultimo);
            otro.IncrementaCampo(otro.GetDiseno().GetCampoCodigo(), n);
            return Codigo(otro);
        };
        QCOMPARE(Pide(b, codigo(1)), OK);
        ZCRegistro reparto(repartos);
        s.Pon(reparto, "ID", codigo(2));
        const unsigned int trn = Inicia(b);
        QCOMPARE(RemotoRunFichaAlta(url, b, trn, reparto), OK);
        QCOMPARE(RemotoRunTrnFin(url, b, trn), OK);
        QCOMPARE(Codigo(Nuevo()), codigo(3));

        // What was undone leaves no gap.
        const unsigned int otra = Inicia(a);
        ZCRegistro cliente = s.Cliente("Ana");
        QCOMPARE(RemotoRunFichaAlta(url, a, otra, cliente), OK);
        QCOMPARE(Pide(a, otra, Codigo(cliente)), OK);
        QCOMPARE(RemotoRunTrnAbort(url, a, otra), OK);
        QCOMPARE(Codigo(Nuevo()), codigo(4));
    }

    void unSubmaestroNecesitaASuPadre()
    {
        const unsigned int trn = Inicia(a);
        ZCRegistro centro(centros);
        s.Pon(centro, "CLIENTE", "0NADIE");
        s.Pon(centro, "ID", "1");
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, centro), errorFichaInexistente);
        ZCRegistro cliente = s.Cliente("Ana");
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
        s.Pon(centro, "CLIENTE", Codigo(cliente));
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, centro), OK);
        // Both get another code together.
        s.Pon(cliente, "ID", "0OTRO");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, cliente), OK);
        QCOMPARE(RemotoRunFichaLee(url, a, centro), OK);
        QCOMPARE(s.Campo(centro, "CLIENTE"), Codigo(cliente));
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
    }

private:
    ZCMapObjeto* Tabla(const char* id, EMITipoTabla tipo)
    {
        ZCMapObjeto* tabla = s.GetCajaDatos()->NewObjeto(moTabla);
        tabla->SetIdentificadorOnly(Id(id), true);
        PonPropiedad(tabla, Tabla_Tipo, qint8(tipo));
        PonPropiedad(tabla, Tabla_TablaDatosPadre, s.clientes->GetFullID());
        return tabla;
    }

    static QString Codigo(const ZCRegistro& registro) { return SolucionDePrueba::Campo(registro, "ID"); }
    QString Siguiente() { return QString::number(++ultimoPedido); }

    unsigned int Inicia(const QString& enganche)
    {
        unsigned int trn = 0;
        RemotoRunTrnIni(url, enganche, "prueba", trn);
        return trn;
    }
    unsigned short Termina(const QString& enganche, unsigned int trn, bool confirma)
    {
        return confirma ? RemotoRunTrnFin(url, enganche, trn) : RemotoRunTrnAbort(url, enganche, trn);
    }
    unsigned short Pide(const QString& enganche, unsigned int trn, const QString& cliente)
    {
        ZCRegistro pedido = s.Pedido(Siguiente(), cliente, 1);
        return RemotoRunFichaAlta(url, enganche, trn, pedido);
    }
    /// A new order, stored for good.
    unsigned short Pide(const QString& enganche, const QString& cliente, double importe = 1)
    {
        const unsigned int trn = Inicia(enganche);
        ZCRegistro pedido = s.Pedido(Siguiente(), cliente, importe);
        const unsigned short error = RemotoRunFichaAlta(url, enganche, trn, pedido);
        Termina(enganche, trn, !error);
        return error;
    }
    unsigned short Borra(const QString& enganche, ZCRegistro registro)
    {
        const unsigned int trn = Inicia(enganche);
        const unsigned short error = RemotoRunFichaBaja(url, enganche, trn, registro);
        Termina(enganche, trn, !error);
        return error;
    }
    unsigned short Lee(const ZCMapObjeto* tabla, zdir n)
    {
        ZCRegistro registro(tabla);
        registro.SetDir(n);
        return RemotoRunFichaLee(url, a, registro);
    }
    ZCRegistro Nuevo()
    {
        const unsigned int trn = Inicia(a);
        ZCRegistro cliente = s.Cliente("Ana");
        RemotoRunFichaAlta(url, a, trn, cliente);
        RemotoRunTrnFin(url, a, trn);
        return cliente;
    }

    ServidorReal servidor;
    SolucionDePrueba s;
    ZCMapObjeto* centros = nullptr;
    ZCMapObjeto* repartos = nullptr;
    QString url, a, b;
    quint32 instancia = 0;
    int ultimoPedido = 0;
};

QTEST_GUILESS_MAIN(tst_maestros_ajenos)
#include "tst_maestros_ajenos.moc"
