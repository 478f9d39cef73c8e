/*
 * Runs a real server and checks what becomes of stored customers, orders, variables and indexes
 * while successive versions of one solution are installed. A test changes the box of objects in
 * memory, saves it with Guarda, asks with Prepara what would be lost, installs, and reads the
 * records back over the protocol. The helpers at the end of the class share the address, the
 * developer's session, the instance number and the table pointers; a restart of the server ends
 * the session, and a reload of the box replaces the pointers. Before each test init supplies three
 * customers and one order, on whose numbers the expected values rest.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TraspasoCampo.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZTarea.h"
#include "core/records/Claves.h"
#include "core/store/InstalacionConsultada.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "server/ConversionRegistros.h"
#include "tests/core/process/ProcesosDePrueba.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QSettings>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QTest>

#include <algorithm>
#include <atomic>
#include <thread>

using namespace ErrorZatp;

/// The database of a server that has stopped, to leave in it what an older one would have.
class BaseParada
{
public:
    // Takes the driver, name, host and user from the server's own ini, and falls back on SQLite
    // and datos/zserver.db where the ini says nothing. The connection is merely registered here;
    // QSqlDatabase::database opens it when Consulta first asks for it. The local handle dies with
    // the constructor, which matters because removeDatabase wants no handle or query of that
    // connection to be left.
    explicit BaseParada(const ServidorReal& servidor)
    {
        const QSettings ajustes(servidor.GetPath("datos/zserver.ini"), QSettings::IniFormat);
        QSqlDatabase base = QSqlDatabase::addDatabase(ajustes.value("base/controlador", "QSQLITE").toString(), nombre);
        base.setDatabaseName(ajustes.value("base/nombre", servidor.GetPath("datos/zserver.db")).toString());
        base.setHostName(ajustes.value("base/servidor").toString());
        base.setUserName(ajustes.value("base/usuario").toString());
    }
    // A copy would share the connection name, and whichever of the two died first would remove the
    // connection under the other.
    BaseParada(const BaseParada&) = delete;
    BaseParada& operator=(const BaseParada&) = delete;
    ~BaseParada() { QSqlDatabase::removeDatabase(nombre); }
    /// Whoever asks has to be gone first.
    QSqlQuery Consulta() const { return QSqlQuery(QSqlDatabase::database(nombre)); }

private:
    // One fixed name means that one object of this class can live at a time: addDatabase with a
    // name that is in use replaces the connection that had it.
    const QString nombre = QStringLiteral("antigua");
};

/// A field of one version.
struct CampoDeVersion
{
    // The tests fill these members by position, as in {tcAlfa40, 2, 0, {}, {}, "DESTINOS"}, so
    // their order is part of the contract. What is left out gives a field with no decimals, no
    // formula, no transfer and no link.
    EMITipoCampo tipo = tcNumerico;
    int longitud = 0, decimales = 0;
    QString formula = {};
    QString traspaso = {}; ///< a formula, or "=" and the name of a field
    QByteArray lleva = {}; ///< the table or fixed list to which it leads
};
// QTest keeps the columns of its data in QVariants, so addColumn and QFETCH need both types
// declared: the single field for most of the tables below, and the vector for
// cadaVersionEmpiezaComoDice, which passes a whole series of versions in one row.
Q_DECLARE_METATYPE(CampoDeVersion)
Q_DECLARE_METATYPE(QVector<CampoDeVersion>)

/// What people have stored, while the solution gets one version after the other.
class tst_instalar_conserva : public QObject
{
    Q_OBJECT
private slots:
    // QTest calls this before each test function and again before each row of its data, so nothing
    // that a test installs or writes reaches the next one. Customers get the numbers 1, 2 and 3
    // with the codes 000001 to 000003, and the order gets number 1 in its own table. The tests use
    // these numbers without looking them up.
    void init()
    {
        s = std::make_unique<SolucionDePrueba>();
        // The variable has to be in the box before the first installation, so that a value can be
        // stored in it under one version and looked for under a later one.
        PonDato(NuevoObjeto(s->GetCajaDatos(), moVariable, "CUENTA"), Variable_Tipo, qint8(tvNumerico));
        servidor = std::make_unique<ServidorReal>();
        QVERIFY(servidor->Arranca());
        url = servidor->GetUrl();
        instancia = s->Instala(url);
        QVERIFY(instancia);
        Entra();
        for (const char* nombre : {"Ana", "Berta", "Carla"}) {
            ZCRegistro cliente = s->Cliente(nombre);
            // SALDO has two decimals, so this reads back as "12.50". It is the part of the balance
            // that somebody has written, as opposed to what orders add to it.
            s->Pon(cliente, "SALDO", "12.5");
            QVERIFY(Escribe(cliente));
        }
        // The order belongs to Berta, 000002, and its 30 is added to her balance by the update
        // that orders carry: 12.50 + 30 = 42.50. That is why tests expect 42.50 for record 2 and
        // 12.50 for the other two.
        ZCRegistro pedido = s->Pedido("P1", "000002", 30);
        QVERIFY(Escribe(pedido));
    }
    // QTest calls this also after a test that has failed. The server is stopped first and the
    // solution released afterwards; the ServidorReal object itself stays until the next init
    // replaces it.
    void cleanup()
    {
        QVERIFY(servidor->Para());
        s.reset();
    }

    // Contents follow the mark of an object and not its name. The marks given here are the names
    // under which the fields, the table and the variable were installed first, which is how an
    // object without an explicit mark is known. With them the server can tell an exchange of two
    // names from two fields that have changed their contents.
    void elContenidoSigueALosNombres()
    {
        const ZCIdentificadorRef cuenta = s->GetCajaDatos()->GetObjeto(moVariable, Id("CUENTA"))->GetFullID();
        {
            const QString enganche = s->Conecta(url, instancia);
            QCOMPARE(RemotoRunVariableSet(url, enganche, Id("CUENTA"), -1, ZCDato(41)), OK);
            // This session ends before anything is installed. Somebody who is still at work can
            // hold an installation back, as unEnlaceDeOtraSolucionSigueASuCodigo shows.
            QCOMPARE(gestor.RemotoRunDesconectar(url, enganche, false), OK);
        }
        // The two texts change their names, and a new field takes one that is free.
        PonCampo(s->clientes, {"ALIAS", tcAlfaLatin1, 20});
        QVERIFY(Instala());
        Cambia(1, "ALIAS", "Anita");
        // PASO is a stepping stone, so that at no moment two fields have the same name. After the
        // three steps the field marked NAME is called ALIAS and the one marked ALIAS is called
        // NAME. Record 1 must therefore show "Ana" in ALIAS and "Anita" in NAME, the reverse of
        // what the names suggest.
        Renombra(s->clientes, moCampo, "NAME", "PASO", "NAME");
        Renombra(s->clientes, moCampo, "ALIAS", "NAME", "ALIAS");
        Renombra(s->clientes, moCampo, "PASO", "ALIAS", "NAME");
        Renombra(s->clientes, moCampo, "SALDO", "DEBE", "SALDO");
        // The mark of its own keeps this field apart from the one that has just left the name
        // SALDO. It has to begin with 0.00, while the 12.50 is found in DEBE.
        PonCampo(s->clientes, {"SALDO", tcNumerico, 6, 2, true})->SetMarca("mnuevo");
        Renombra(s->GetCajaDatos(), moTabla, "CLIENTES", "GENTE", "CLIENTES");
        Renombra(s->GetCajaDatos(), moVariable, "CUENTA", "NUMERO", "CUENTA");
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "ALIAS"), QString("Ana"));
        QCOMPARE(Lee(1, "NAME"), QString("Anita"));
        QCOMPARE(Lee(1, "DEBE"), QString("12.50"));
        QCOMPARE(Lee(1, "SALDO"), QString("0.00"));
        const QString enganche = s->Conecta(url, instancia);
        ZCDato valor;
        QCOMPARE(RemotoRunVariableGet(url, enganche, Id("NUMERO"), -1, valor), OK);
        QCOMPARE(valor.GetValor(), ZCDecimal(41));
        // The link from the other table leads to the same records, and each index knows them.
        QCOMPARE(Busca("ID", "000002"), (QVector<quint32>{2}));
        QCOMPARE(Busca("NAME", "Ana"), (QVector<quint32>{1})); // the index follows its field
        QCOMPARE(gestor.RemotoRunDesconectar(url, enganche, false), OK);
    }

    // A scheduled task points to its process by a reference, which has to follow the process
    // through an exchange of names. The exchange is announced with no changes, since nobody loses
    // anything. Only when the process is deleted does Prepara say that the task loses it.
    void lasTareasSiguenASuProceso()
    {
        NuevoObjeto(s->GetCajaDatos(), moProceso, "CIERRE");
        NuevoObjeto(s->GetCajaDatos(), moProceso, "RECUENTO");
        QVERIFY(Instala());
        QString admin;
        QCOMPARE(gestor.RemotoAdminConectar(url, "admin", "secreto", admin), OK);
        ZTarea tarea;
        tarea.m_nombre = "De noche";
        tarea.m_tipo = ZTarea::EjecutarProceso;
        tarea.m_objeto = {moProceso, s->GetCajaDatos()->GetObjeto(moProceso, Id("CIERRE"))->GetFullID()};
        unsigned short error = 0;
        QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
        // Asks the server for the task each time instead of looking at the local copy, which still
        // has the reference it was made with. The name of the process is what comes behind the
        // first @ in the text of that reference.
        const auto suProceso = [&] {
            ZTarea leida;
            RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error);
            return leida.m_objeto.GetTexto().section('@', 1);
        };
        // Both change their names.
        Renombra(s->GetCajaDatos(), moProceso, "CIERRE", "PASO", "CIERRE");
        Renombra(s->GetCajaDatos(), moProceso, "RECUENTO", "CIERRE", "RECUENTO");
        Renombra(s->GetCajaDatos(), moProceso, "PASO", "RECUENTO", "CIERRE");
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList());
        QVERIFY(Instala());
        QCOMPARE(suProceso(), QString("RECUENTO"));
        // The restart shows that the new reference was stored and was not just in the server's
        // memory. A restarted server may have another address and knows none of the old sessions,
        // so the address, the developer's session and the administrator's have to be fetched again
        // before the next call.
        QVERIFY(servidor->Para() && servidor->Arranca());
        url = servidor->GetUrl();
        Entra();
        QCOMPARE(gestor.RemotoAdminConectar(url, "admin", "secreto", admin), OK);
        QCOMPARE(suProceso(), QString("RECUENTO"));
        QVERIFY(s->GetCajaDatos()->DeleteObjeto(moProceso, Id("RECUENTO")));
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList{"la tarea programada De noche pierde su proceso, RECUENTO"});
    }

    // Walks through a loss and its return. The version removes a field and a table and shortens a
    // text; the server lists this, refuses until the list is confirmed as it stands, and then
    // installs. Going back to the former box has to bring the old values to the places where
    // nobody has written since.
    void loQueSeVaVuelveConSuSitio()
    {
        const QByteArray antes = Imagen();
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("SALDO")));
        // With three characters "Berta" becomes "Ber" and "Carla" becomes "Car", while "Ana" still
        // fits. That makes the 2 records of the first message, which shows one of them as its
        // example.
        PonPropiedad(s->clientes->GetObjeto(moCampo, Id("NAME")), Campo_Longitud, quint16(3));
        QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("PEDIDOS")));
        // The complex index reaches the customer's name by way of the orders, so it goes together
        // with their table.
        s->GetCajaDatos()->DeleteObjeto(moIndiceComplejo, Id("POR_NOMBRE"));

        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios),
                 (QStringList{"CLIENTES, NAME, donde «Berta» sería «Ber»: 2 registros", "CLIENTES, SALDO: 3 registros",
                              "PEDIDOS, la tabla entera: 1 registro"}));
        // Nothing goes that nobody has read.
        RespuestaInstalacion segunda;
        // The first change is left out of what the user claims to have read. The call itself
        // succeeds, and the refusal shows in instalada; the answer brings the full list of three
        // again. So a caller has to look at both, the returned code and that flag.
        QCOMPARE(Prepara(true, respuesta.cambios.mid(1), segunda), OK);
        QVERIFY(!segunda.instalada);
        QCOMPARE(segunda.cambios.size(), 3);
        CambiosInstalacion deAntes = respuesta.cambios; // a colleague has saved a version without SALDO since
        // The list has the right length, but its second entry speaks of shortened values where a
        // whole field would go. What was read must match what would happen in kind too, not just
        // in number.
        deAntes[1].tipo = ZCCambioInstalacion::ValoresCortados;
        QCOMPARE(Prepara(true, deAntes, segunda), OK);
        QVERIFY(!segunda.instalada);
        QCOMPARE(Prepara(true, respuesta.cambios, segunda), OK);
        QVERIFY(segunda.instalada);
        QCOMPARE(Lee(2, "NAME"), QString("Ber"));
        // Written after "Carla" had been cut to "Car". When the longer field returns, record 2
        // still holds the cut "Ber" and may get "Berta" back, but here the newer "Eva" has to win
        // over the value that was kept.
        Cambia(3, "NAME", "Eva");
        ZCRegistro nueva = s->Cliente("Fe");
        QVERIFY(Escribe(nueva));

        // From here on the former definitions are in the box again. Restoring must treat records
        // one by one: 2 gets its name back, 3 keeps what was written meanwhile, 4 was created in
        // between and has nothing older. The order and its link come back with their table.
        Repon(antes);
        QVERIFY(Instala());
        QCOMPARE(Lee(2, "NAME"), QString("Berta"));
        QCOMPARE(Lee(3, "NAME"), QString("Eva")); // somebody has written there since
        QCOMPARE(Lee(4, "NAME"), QString("Fe"));
        QCOMPARE(Lee(2, "SALDO"), QString("42.50"));
        QCOMPARE(Busca("NAME", "Berta"), (QVector<quint32>{2}));
        QCOMPARE(LeeDe(s->pedidos, 1, "CLIENTE"), QString("000002"));
    }

    /// Nobody ever wrote in the field that comes back, and it has the name of one that goes.
    void elCampoVacioQueVuelveNoHereda()
    {
        // Three fields play a part here, with two marks between them: malias never gets a value,
        // mnota gets one under the name NOTA.
        PonCampo(s->clientes, {"ALIAS", tcAlfaLatin1, 20})->SetMarca("malias");
        QVERIFY(Instala());
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("ALIAS")));
        PonCampo(s->clientes, {"NOTA", tcAlfaLatin1, 20})->SetMarca("mnota");
        QVERIFY(Instala());
        Cambia(1, "NOTA", "Paga tarde");
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("NOTA")));
        // The name NOTA now belongs to the mark malias. If the server went by the name it would
        // bring "Paga tarde" here; by the mark it finds a field that was always empty, and empty
        // it has to stay.
        PonCampo(s->clientes, {"NOTA", tcAlfaLatin1, 20})->SetMarca("malias");
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "NOTA"), QString());
    }

    /// Nobody has filled it in, which is not the same as 0:00.
    void unaHoraNuevaEstaVacia()
    {
        // An hour that nobody has filled in reads as an empty text, while midnight reads as
        // "00:00:00". The difference has to be there for a field that is new in a table with
        // records, and has to survive the removal of the field and its return under the same mark.
        PonCampo(s->clientes, {"SALE", tcHora, 3})->SetMarca("msale");
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "SALE"), QString());
        Cambia(2, "SALE", "0:00");
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("SALE")));
        QVERIFY(Instala());
        PonCampo(s->clientes, {"SALE", tcHora, 3})->SetMarca("msale");
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "SALE"), QString());
        QCOMPARE(Lee(2, "SALE"), QString("00:00:00"));
    }

    // The field NAME goes through six other types, and after each of them the text must be back
    // exactly. Converting the converted value again would not do: "00123" as a number is 123 and
    // has lost its zeros, and "Ana" as a date leaves nothing to convert.
    void loQueOtroTipoNoEntiendeVuelve()
    {
        // The first three are the customers that init has written, so the loop below adds the rest
        // from index 3. In this way the value at index i is the name in record i + 1.
        const QStringList valores{"Ana", "Berta", "Carla", "0", "00123", "-3", "10:20", "01/02/2024"};
        for (int i = 3; i < valores.size(); ++i) {
            ZCRegistro cliente = s->Cliente(valores.at(i));
            QVERIFY(Escribe(cliente));
        }
        const QByteArray antes = Imagen();
        const DatosCampo formas[] = {{"", tcNumerico, 4}, {"", tcFecha, 2},    {"", tcHora, 3},
                                     {"", tcTiempo, 4},   {"", tcBooleano, 1}, {"", tcAlfa40, 2}};
        for (const DatosCampo& forma : formas) {
            // The field has to be looked up in each turn, because Repon empties the box and loads
            // it again, and the object of the turn before is gone.
            ZCMapObjeto* campo = s->clientes->GetObjeto(moCampo, Id("NAME"));
            PonPropiedad(campo, Campo_Tipo, qint8(forma.tipo));
            PonPropiedad(campo, Campo_Longitud, quint16(forma.longitud));
            QVERIFY(Instala());
            Repon(antes);
            QVERIFY(Instala());
            // The number of the type goes into both sides of the comparison just so that a failure
            // says under which type the value was lost.
            for (int i = 0; i < valores.size(); ++i)
                QCOMPARE(qMakePair(int(forma.tipo), Lee(zdir(i + 1), "NAME")),
                         qMakePair(int(forma.tipo), valores.at(i)));
        }
    }

    /// Whatever types its fields have had meanwhile, a record ends as it was, byte by byte.
    void cualquierSerieDeTipos_data() { PonSemillas(3); }
    void cualquierSerieDeTipos()
    {
        QFETCH(uint, semilla);
        // The whole series of types follows from the seed of the data row, so a series that fails
        // comes out the same when that row is run again.
        QRandomGenerator azar(semilla);
        const QVector<DatosCampo> formas{
            {"TEXTO", tcAlfaLatin1, 20}, {"CODIGO", tcAlfa40, 6}, {"SUMA", tcNumerico, 6, 2, true},
            {"CUANTOS", tcNumerico, 2},  {"FECHA", tcFecha, 3},   {"HORA", tcHora, 3},
            {"TIEMPO", tcTiempo, 4},     {"SI", tcBooleano, 1}};
        ZCMapObjeto* cosas = NuevoObjeto(s->GetCajaDatos(), moTabla, "COSAS");
        for (const DatosCampo& forma : formas)
            PonCampo(cosas, forma);
        QVERIFY(Instala());
        // Each value is put into all eight fields of a record of its own, whether it suits their
        // types or not, which gives 14 records with many half-understood contents. 37200 is 10:20
        // counted in seconds, 10 x 3600 + 20 x 60, so that a number and an hour which mean the
        // same are both among them.
        const QList<ZCDato> valores{ZCDato(0),
                                    ZCDato(1),
                                    ZCDato(37200),
                                    ZCDato(ZCDecimal("-12.5")),
                                    ZCDato(QString("0")),
                                    ZCDato(QString("00123")),
                                    ZCDato(QString("0.00")),
                                    ZCDato(QString("10:20")),
                                    ZCDato(QString("2024-02-01")),
                                    ZCDato(QString("Ana")),
                                    ZCDato(QDate(2024, 2, 1)),
                                    ZCDato(QTime(10, 20)),
                                    ZCDato(QTime()),
                                    ZCDato(QDateTime({2024, 2, 1}, {10, 20}))};
        // Returns the record's buffer as hexadecimal text. Comparing the buffers and not the
        // values of the fields also catches a difference that reads the same, and the hexadecimal
        // form can be read in the message of a failure.
        const auto lee = [&](zdir n) {
            ZCRegistro ficha(cosas);
            ficha.SetDir(n);
            const QString enganche = s->Conecta(url, instancia);
            RemotoRunFichaLee(url, enganche, ficha);
            gestor.RemotoRunDesconectar(url, enganche, false);
            return ficha.GetBuffer().toHex();
        };
        QList<QByteArray> antes;
        for (const ZCDato& valor : valores) {
            ZCRegistro ficha(cosas);
            for (int i = 0; i < formas.size(); ++i)
                ficha.SetCampo(i, valor);
            QVERIFY(Escribe(ficha));
            // What the server has stored is taken as the reference, not what was sent. The table
            // is new, so the records are numbered from 1, and the size of the list before the
            // addition gives the number of the one just written.
            antes += lee(zdir(antes.size() + 1));
        }
        // Changes the type, length, decimals and sign of a field but leaves its identifier alone,
        // so for the server it stays the same field in another shape.
        const auto pon = [&](int campo, const DatosCampo& forma) {
            ZCMapObjeto* objeto = cosas->GetObjeto(moCampo, Id(formas.at(campo).id));
            PonPropiedad(objeto, Campo_Tipo, qint8(forma.tipo));
            PonPropiedad(objeto, Campo_Longitud, quint16(forma.longitud));
            PonPropiedad(objeto, Campo_Decimales, quint8(forma.decimales));
            PonPropiedad(objeto, Campo_Signo, forma.signo);
        };
        // Five versions follow each other with nobody writing in between. Each field draws its
        // shape from the whole list, so it can get its own one again or keep the same for two
        // versions; neither may harm what is kept.
        for (int version = 0; version < 5; ++version) {
            for (int i = 0; i < formas.size(); ++i)
                pon(i, formas.at(azar.bounded(formas.size())));
            QVERIFY(Instala());
        }
        // With each field in the shape it began with, the 14 buffers must equal the first ones.
        // The text of the value is added to both sides to say which record failed.
        for (int i = 0; i < formas.size(); ++i)
            pon(i, formas.at(i));
        QVERIFY(Instala());
        for (int i = 0; i < valores.size(); ++i)
            QCOMPARE(qMakePair(valores.at(i).GetTexto(), lee(zdir(i + 1))),
                     qMakePair(valores.at(i).GetTexto(), antes.at(i)));
    }

    // The code 000002 means Berta in one table and somebody else in another. So a link that is
    // turned to another table has to begin empty although its field keeps its mark and type, and
    // the code has to wait until the link leads to the customers again.
    void unEnlaceQueLlevaAOtraTablaEsOtroCampo()
    {
        const QByteArray antes = Imagen();
        // Counts what the index over both tables finds for the name "Berta". The key is calculated
        // twice, as the lower and as the upper limit. It finds 1 while the order leads to her and
        // 0 as soon as the link is empty, so it shows whether the index was brought up to date
        // with the link.
        const auto deBerta = [&] {
            const ZCMapObjeto* indice = s->GetCajaDatos()->GetObjeto(moIndiceComplejo, Id("POR_NOMBRE"));
            QByteArray desde, hasta;
            CalcularBufferClaveIC(indice, {ZCDato(QString("Berta"))}, desde, modoBusDesde);
            CalcularBufferClaveIC(indice, {ZCDato(QString("Berta"))}, hasta, modoBusHasta);
            const QString enganche = s->Conecta(url, instancia);
            ZCTabladir lista;
            RemotoRunKeyBuscaEntreLimitesIC(url, enganche, Id("POR_NOMBRE"), desde, hasta, lista);
            gestor.RemotoRunDesconectar(url, enganche, false);
            return int(lista.count());
        };
        QCOMPARE(deBerta(), 1);
        // The same codes, but of other people.
        ZCMapObjeto* proveedores = s->GetCajaDatos()->NewObjeto(moTabla);
        QVERIFY(proveedores->SetIdentificadorOnly(Id("PROVEEDORES"), true));
        PonCampo(proveedores, {"ID", tcAlfa40, 4});
        PonCampo(proveedores, {"NAME", tcAlfaLatin1, 20});
        PonIndice(proveedores, "ID", tiClaveUnica, {"ID"});
        // The update adds the orders to the balance of the customers by way of this link. The
        // suppliers have no such field, so it is taken away before the link is turned.
        s->pedidos->DeleteAllObjetos(moActualizacion);
        PonPropiedad(s->pedidos->GetObjeto(moCampo, Id("CLIENTE")), Campo_TablaEnlazada, proveedores->GetFullID());
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList{"PEDIDOS, CLIENTE, que ahora lleva a otra tabla: 1 registro"});
        QVERIFY(Instala());
        QCOMPARE(LeeDe(s->pedidos, 1, "CLIENTE"), QString());
        QCOMPARE(deBerta(), 0);
        // In a list the code comes back, too, though nobody has chosen its item.
        ZCMapObjeto* lista = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "COBROS");
        // The item has the same characters as the hidden customer code. Turned into a choice from
        // this list, the field shows the kept 000002 again and people would read "Pagado" in an
        // order where they saw nothing. That is why Prepara reports a record that gains something.
        NuevoObjeto(lista, moTablaEstaticaItem, "000002")->SetNombres(ZCStringsMapIdiomas("Pagado"));
        ZCMapObjeto* campo = s->pedidos->GetObjeto(moCampo, Id("CLIENTE"));
        PonPropiedad(campo, Campo_TipoEnlace, qint8(cpEstatica));
        PonPropiedad(campo, Campo_TablaEstaticaEnlazada, lista->GetFullID());
        RespuestaInstalacion deLista;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, deLista), OK);
        QCOMPARE(Textos(deLista.cambios),
                 QStringList{"PEDIDOS, CLIENTE, donde no había nada y habría «Pagado»: 1 registro"});
        // Returns the link, its target and its update to the first version. Both the code in the
        // order and the entry in the complex index have to be there again.
        Repon(antes);
        QVERIFY(Instala());
        QCOMPARE(LeeDe(s->pedidos, 1, "CLIENTE"), QString("000002"));
        QCOMPARE(deBerta(), 1);
        // Made anew under its name, and back again.
        s->pedidos->GetObjeto(moCampo, Id("CLIENTE"))->SetMarca("mnuevo");
        QVERIFY(Instala());
        QCOMPARE(LeeDe(s->pedidos, 1, "CLIENTE"), QString("000002"));
        Repon(antes);
        QVERIFY(Instala());
        QCOMPARE(LeeDe(s->pedidos, 1, "CLIENTE"), QString("000002"));
    }

    /// Its maker has tried two tables, and takes both back.
    void loQueFueUnTextoVuelveDeLosEnlaces()
    {
        // Removes the field and makes it again with the same mark, so that the server sees one
        // field that changes its nature. Without a table it is a text, with one it is a link. In
        // the first call there is nothing to remove yet.
        const auto nota = [this](const ZCMapObjeto* tabla) {
            s->pedidos->DeleteObjeto(moCampo, Id("NOTA"));
            if (tabla)
                PonEnlace(s->pedidos, "NOTA", tabla);
            else
                PonCampo(s->pedidos, {"NOTA", tcAlfaLatin1, 20});
            s->pedidos->GetObjeto(moCampo, Id("NOTA"))->SetMarca("mn");
            return Instala();
        };
        QVERIFY(nota(nullptr));
        CambiaDe(s->pedidos, 1, {{"NOTA", "Con prisa"}});
        // The && keeps the order: a link to customers, a link to orders, and the text again. "Con
        // prisa" is no code in either table, so after two versions in which it could not be shown
        // it can come back only from what was kept of the text.
        QVERIFY(nota(s->clientes) && nota(s->pedidos) && nota(nullptr));
        QCOMPARE(LeeDe(s->pedidos, 1, "NOTA"), QString("Con prisa"));
    }

    /// A field takes the name that another one had, in the same place.
    void unIndiceSigueALoQueTieneSuCampo()
    {
        PonCampo(s->clientes, {"MOVIL", tcAlfaLatin1, 20});
        QVERIFY(Instala());
        Cambia(1, "MOVIL", "600");
        ZCMapObjeto *nombre = s->clientes->GetObjeto(moCampo, Id("NAME")),
                    *movil = s->clientes->GetObjeto(moCampo, Id("MOVIL"));
        // The two fields have the same type and length and now stand next to each other. After the
        // change of names the index on NAME reads exactly as before in the definition, although it
        // has to hold other values.
        s->clientes->MoverObjeto(movil, s->clientes->LocalizaIdObjeto(moCampo, Id("NAME")) + 1);
        QVERIFY(Instala());
        // NAME has to be free before the other field can take it. The marks tell which is which,
        // so the values stay with their fields: the field called NAME holds "600", and the index
        // has to find that and forget "Ana".
        nombre->SetIdentificadorOnly(Id("APODO"), false);
        nombre->SetMarca("NAME");
        movil->SetIdentificadorOnly(Id("NAME"), false);
        movil->SetMarca("MOVIL");
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "NAME"), QString("600"));
        QCOMPARE(Busca("NAME", "600"), (QVector<quint32>{1}));
        QCOMPARE(Busca("NAME", "Ana"), QVector<quint32>());
    }

    // Records keep the code of an item, and people read its name. A change in the list is
    // therefore reported for the records that would read differently, and passes in silence where
    // nobody has the item or where the reading stays the same.
    void unaListaFijaDiceQuienTieneLoQuePierde()
    {
        ZCMapObjeto* estados = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "ESTADOS");
        for (const char* item : {"A", "H", "V"})
            NuevoObjeto(estados, moTablaEstaticaItem, item);
        estados->GetObjeto(moTablaEstaticaItem, Id("H"))->SetNombres(ZCStringsMapIdiomas("Hecho"));
        CrearCampoPunteroEstatica(s->clientes, estados)->SetIdentificadorOnly(Id("ESTADO"), false);
        AseguraMarcas(*s->GetCajaDatos());
        QVERIFY(Instala());
        Cambia(1, "ESTADO", "H");
        Cambia(2, "ESTADO", "A");
        estados->DeleteObjeto(moTablaEstaticaItem, Id("V")); // nobody has it
        // The item keeps its mark but gets the code C. The customer's record still says H, which
        // the list no longer knows, so "Hecho" would turn into the bare code. Giving an item
        // another code does not change the records that have the old one.
        Renombra(estados, moTablaEstaticaItem, "H", "C", "H");
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList{"CLIENTES, ESTADOS, donde «Hecho» sería «H»: 1 registro"});
        // The list is copied because the answer is written into the same object from which it
        // comes. Without the copy the changes that were read could vanish while the call still
        // needs them.
        QCOMPARE(Prepara(true, QList(respuesta.cambios), respuesta), OK);
        QVERIFY(respuesta.instalada);
        QCOMPARE(Lee(1, "ESTADO"), QString("H"));

        // A better name is the same item; another one with its code is not.
        const auto dice = [&](const char* nombre) {
            // Gives item A a name and asks without installing. "failed" keeps an error apart from
            // an empty list, which means here that there is nothing to tell.
            estados->GetObjeto(moTablaEstaticaItem, Id("A"))->SetNombres(ZCStringsMapIdiomas(nombre));
            AseguraMarcas(*s->GetCajaDatos());
            respuesta = {};
            return Guarda() && Prepara(false, {}, respuesta) == OK ? Textos(respuesta.cambios) : QStringList("failed");
        };
        QCOMPARE(dice("Activo"), QStringList());
        QVERIFY(Instala());
        QVERIFY(estados->DeleteObjeto(moTablaEstaticaItem, Id("A")));
        // A new item with the old code. With the name "Activo" it reads as before and nothing is
        // said; with "Ausente" the same records would mean something else, and the message
        // suggests another code for it.
        NuevoObjeto(estados, moTablaEstaticaItem, "A");
        QCOMPARE(dice("Activo"), QStringList());
        QCOMPARE(
            dice("Ausente"),
            QStringList{"CLIENTES, ESTADOS, donde «Activo» sería «Ausente» (si no es lo mismo, dé otro código que A "
                        "a ese ítem): 1 registro"});
        // The code C is the former "Hecho". Record 1 chooses it so that two losses exist at once,
        // one by an item that is replaced and one by an item that goes, and each must get its own
        // line.
        Cambia(1, "ESTADO", "C");
        QVERIFY(estados->DeleteObjeto(moTablaEstaticaItem, Id("C"))); // whoever reads the one does not know the other
        QCOMPARE(
            dice("Ausente"),
            (QStringList{"CLIENTES, ESTADOS, donde «Activo» sería «Ausente» (si no es lo mismo, dé otro código que A "
                         "a ese ítem): 1 registro",
                         "CLIENTES, ESTADOS, donde «Hecho» sería «C»: 1 registro"}));
        // Neither is one that gets the code a version later.
        QVERIFY(estados->DeleteObjeto(moTablaEstaticaItem, Id("A")));
        // A version without the item is installed in between, so the records show the bare "A".
        // The item that comes next gives that code a meaning nobody has chosen, which has to be
        // said as well.
        QVERIFY(Instala());
        NuevoObjeto(estados, moTablaEstaticaItem, "A");
        QCOMPARE(dice("Ausente"),
                 QStringList{"CLIENTES, ESTADOS, donde «A» sería «Ausente» (si no es lo mismo, dé otro código que A a "
                             "ese ítem): 1 registro"});
    }

    /// "Pagado", yes or no, becomes a choice: Berta has paid.
    void unCampoQueSeHaceListaFija_data()
    {
        QTest::addColumn<QStringList>("items");
        QTest::addColumn<QStringList>("dice");
        QTest::addColumn<QStringList>("queda"); // with Ana and with Berta
        // A yes is stored as 1 and the list has no such code: Berta's record keeps a bare 1, and
        // Ana's no becomes empty.
        QTest::newRow("other codes") << QStringList{"S", "N"}
                                     << QStringList{"CLIENTES, ESTADOS, donde «Sí» sería «1»: 1 registro"}
                                     << QStringList{"", "1"};
        // Here the list does have a 1, but without a 0 beside it the 1 is taken for a code of the
        // list's own and not for a yes. The value stays, and the message offers the way out of
        // giving the item another code.
        QTest::newRow("a code of their own")
            << QStringList{"1", "2"}
            << QStringList{"CLIENTES, ESTADOS, donde «Sí» sería «1» (si no es lo mismo, dé otro código que 1 a "
                           "ese ítem): 1 registro"}
            << QStringList{"", "1"};
        // With both 0 and 1 in the list a yes or no reads the same as before. Nothing is reported,
        // and Ana's no stays as 0 where the other rows leave it empty.
        QTest::newRow("the same") << QStringList{"0", "1"} << QStringList() << QStringList{"0", "1"};
    }
    void unCampoQueSeHaceListaFija()
    {
        QFETCH(QStringList, items);
        QFETCH(QStringList, queda);
        PonCampo(s->clientes, {"PAGADO", tcBooleano, 1});
        QVERIFY(Instala());
        Cambia(2, "PAGADO", "1");
        const QByteArray antes = Imagen();
        ZCMapObjeto* estados = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "ESTADOS");
        for (const QString& item : items)
            NuevoObjeto(estados, moTablaEstaticaItem, item.toLatin1().constData());
        // The field is removed and made again as a pointer to the list. Its old name as a mark is
        // what makes it the same field; otherwise the server would see one field that goes and
        // another that comes.
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("PAGADO")));
        ZCMapObjeto* campo = CrearCampoPunteroEstatica(s->clientes, estados);
        campo->SetIdentificadorOnly(Id("PAGADO"), false);
        campo->SetMarca("PAGADO");
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QTEST(Textos(respuesta.cambios), "dice");
        QVERIFY(Instala());
        QCOMPARE((QStringList{Lee(1, "PAGADO"), Lee(2, "PAGADO")}), queda);
        // The way back must be silent and exact in all three rows, also where Ana's value was
        // empty meanwhile: the two records read 0 and 1 again, joined here as "01".
        Repon(antes);
        QVERIFY(Guarda());
        respuesta = {};
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList());
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "PAGADO") + Lee(2, "PAGADO"), QString("01"));
    }

    /// A code that becomes an item is what the maker wants; that a name is cut is what he has to know.
    void unTextoConNombresYCodigosDiceElNombreQueSePierde()
    {
        PonCampo(s->clientes, {"TRATO", tcAlfa256, 20});
        QVERIFY(Instala());
        // One record holds a name and the other a code of the coming list. The codes are one
        // character long, so "Habitual" would be cut to "H", while "2" would read as "Socio". Both
        // records count, but the example in the message has to be the one where something is lost.
        Cambia(1, "TRATO", "Habitual");
        Cambia(2, "TRATO", "2");
        ZCMapObjeto* tratos = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "TRATOS");
        for (const char* item : {"1", "2"})
            NuevoObjeto(tratos, moTablaEstaticaItem, item)->SetNombres(ZCStringsMapIdiomas("Socio"));
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("TRATO")));
        ZCMapObjeto* campo = CrearCampoPunteroEstatica(s->clientes, tratos);
        campo->SetIdentificadorOnly(Id("TRATO"), false);
        campo->SetMarca("TRATO");
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList{"CLIENTES, TRATOS, donde «Habitual» sería «H»: 2 registros"});
    }

    /// Berta has something in each of these fields, which then get another type.
    void loQueSeLeeDeOtroModoSeDiceAntes()
    {
        // An hour has no day, and when it becomes a moment it gets the current one. So this one
        // expected text has to be made at run time.
        const QString hoy = QDate::currentDate().toString("d/M/yyyy");
        const DatosCampo texto{"", tcAlfaLatin1, 60}, numero{"", tcNumerico, 6, 2}, fecha{"", tcFecha, 3},
            hora{"", tcHora, 3}, tiempo{"", tcTiempo, 4}, siNo{"", tcBooleano, 1};
        // One field per case: its name, the shape it has first, what Berta writes there, the shape
        // it gets, and the message expected. Where the message is left empty the new type reads
        // the same, and nothing may be said.
        struct Caso
        {
            const char* id;
            DatosCampo era;
            const char* escrito;
            DatosCampo es;
            QString dice = {};
        };
        // The numbers show how types are read into each other. 10:20 is 37200 seconds; 830 seconds
        // are 13 minutes and 50 seconds, so 0:13:50; the first of February 2024 becomes 20240201.
        // A conversion that reads the same, such as "12.50" into a number with two decimals, is
        // not worth a message, but "00123" loses its zeros and is.
        const Caso casos[] = {
            {"HORA_NUMERO", hora, "10:20", numero, "donde «10:20» sería «37200,00»"},
            {"NUMERO_HORA", numero, "830", hora, "donde «830,00» sería «0:13:50»"},
            {"HORA_TIEMPO", hora, "10:20", tiempo, QString("donde «10:20» sería «%1 10:20»").arg(hoy)},
            {"HORA_TEXTO", hora, "10:20", texto},
            {"LAS_CERO", hora, "0:00", numero, "donde «0:00» sería «0,00»"},
            {"FECHA_TIEMPO", fecha, "2024-02-01", tiempo},
            {"FECHA_NUMERO", fecha, "2024-02-01", numero, "donde «1/2/2024» sería «20240201,00»"},
            {"TIEMPO_FECHA", tiempo, "2024-02-01T10:20", fecha, "donde «1/2/2024 10:20» sería «1/2/2024»"},
            {"DIA_FECHA", tiempo, "2024-02-01T00:00", fecha},
            {"DIA_TIEMPO", texto, "1/2/2024", tiempo},
            {"TEXTO_FECHA", texto, "ayer", fecha, "donde «ayer» quedaría vacío"},
            {"TEXTO_HORA", texto, "a las 10:20", hora, "donde «a las 10:20» quedaría vacío"},
            {"TEXTO_NUMERO", texto, "12.50", numero},
            {"CODIGO_NUMERO", texto, "00123", numero, "donde «00123» sería «123,00»"},
            {"TEXTO_NO", texto, "No", siNo},
            {"TEXTO_SINO", texto, "nunca", siNo, "donde «nunca» sería «No»"},
            {"SI_NUMERO", siNo, "1", numero, "donde «Sí» sería «1,00»"},
            {"LARGO",
             texto,
             "Viene los martes y los jueves,\npero nunca antes de las diez",
             {"", tcAlfaLatin1, 50},
             "donde «…nca antes de las diez» sería «…nca antes de»"},
        };
        // Takes a pointer to a member of Caso, so that the same loop can give the fields their
        // later shape with &Caso::es and the former one with &Caso::era.
        const auto pon = [&](DatosCampo Caso::*forma) {
            for (const Caso& caso : casos) {
                ZCMapObjeto* campo = s->clientes->GetObjeto(moCampo, Id(caso.id));
                PonPropiedad(campo, Campo_Tipo, qint8((caso.*forma).tipo));
                PonPropiedad(campo, Campo_Longitud, quint16((caso.*forma).longitud));
                PonPropiedad(campo, Campo_Decimales, quint8((caso.*forma).decimales));
            }
        };
        const auto dice = [&] {
            RespuestaInstalacion respuesta;
            return Guarda() && Prepara(false, {}, respuesta) == OK ? Textos(respuesta.cambios) : QStringList("failed");
        };
        QMap<QByteArray, QString> escritos;
        QStringList lineas;
        for (const Caso& caso : casos) {
            PonCampo(s->clientes, {caso.id, caso.era.tipo, caso.era.longitud, caso.era.decimales});
            escritos.insert(caso.id, caso.escrito);
            // The expected lines are collected in the order in which the fields are added to the
            // table, which is also the order in which the server reports them.
            if (!caso.dice.isEmpty())
                lineas += QString("CLIENTES, %1, %2: 1 registro").arg(caso.id, caso.dice);
        }
        QVERIFY(Instala());
        CambiaDe(s->clientes, 2, escritos);
        // Writes the variable if it is given a value, and in any case returns what the server has
        // now. Each call uses a session of its own, which is closed again, so nobody is at work
        // when the next version is installed.
        const auto cuenta = [&](const ZCDato& escrita = {}) {
            ZCDato valor;
            const QString enganche = s->Conecta(url, instancia);
            if (!escrita.IsEmpty())
                RemotoRunVariableSet(url, enganche, Id("CUENTA"), -1, escrita);
            RemotoRunVariableGet(url, enganche, Id("CUENTA"), -1, valor);
            gestor.RemotoRunDesconectar(url, enganche, false);
            return valor;
        };
        QCOMPARE(cuenta(ZCDecimal("12.5")), ZCDato(ZCDecimal("12.5")));
        pon(&Caso::es);
        PonPropiedad(s->GetCajaDatos()->GetObjeto(moVariable, Id("CUENTA")), Variable_Tipo, qint8(tvFecha));
        // The variable comes behind the tables in the list of changes. 12.5 is no date, so it
        // would be left empty, and that line is appended to the ones of the fields.
        QCOMPARE(dice(), lineas << "Variables, CUENTA, donde «12,5» quedaría vacío");
        QVERIFY(Instala());
        QVERIFY(!cuenta().GetFecha().isValid()); // which is what clients make of it
        // Who takes it back gets all of it back.
        pon(&Caso::era);
        PonPropiedad(s->GetCajaDatos()->GetObjeto(moVariable, Id("CUENTA")), Variable_Tipo, qint8(tvNumerico));
        // Going back has nothing to announce, although each field still shows its converted value:
        // nobody has written since, so what was kept can return without a loss.
        QCOMPARE(dice(), QStringList());
        QVERIFY(Instala());
        QCOMPARE(cuenta(), ZCDato(ZCDecimal("12.5")));
    }

    /// Customers choose a honey from a list, which becomes a table with one of them.
    void losCodigosSeLeenPorSuNombre()
    {
        const auto dice = [&] {
            RespuestaInstalacion respuesta;
            return Guarda() && Prepara(false, {}, respuesta) == OK ? Textos(respuesta.cambios) : QStringList("failed");
        };
        ZCMapObjeto* lista = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "LISTA");
        // The first letter of each name serves as the code, so the list has B, R and T. The same
        // letters are what the customers store and what the records of the new table need as their
        // codes.
        for (const char* miel : {"Brezo", "Romero", "Tomillo"})
            NuevoObjeto(lista, moTablaEstaticaItem, QByteArray(miel, 1).constData())
                ->SetNombres(ZCStringsMapIdiomas(miel));
        CrearCampoPunteroEstatica(s->clientes, lista)->SetIdentificadorOnly(Id("MIEL"), false);
        ZCMapObjeto* mieles = NuevoObjeto(s->GetCajaDatos(), moTabla, "MIELES");
        PonCampo(mieles, {"ID", tcAlfa40, 4});
        PonCampo(mieles, {"NAME", tcAlfaLatin1, 20});
        PonIndice(mieles, "ID", tiClaveUnica, {"ID"});
        QVERIFY(Instala());
        int n = 0;
        for (const char* miel : {"B", "R", "T"})
            Cambia(++n, "MIEL", miel);
        // Just one of the three honeys gets a record in the table. Its code and name match the
        // item R, so the customer with R reads "Romero" as before. The other two would be left
        // with a bare B and T, and the message names the records that are missing.
        ZCRegistro romero(mieles);
        s->Pon(romero, "ID", "R");
        s->Pon(romero, "NAME", "Romero");
        QVERIFY(Escribe(romero));

        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("MIEL")));
        PonEnlace(s->clientes, "MIEL", mieles);
        QCOMPARE(dice(), QStringList{"CLIENTES, MIEL, donde «Brezo» quedaría en «B» (escriba en MIELES las fichas B y "
                                     "T, con ese código): 2 registros"});
        QVERIFY(Instala());
        // From now on their code begins with that of a region, which the customers do not have.
        const QByteArray antes = Imagen();
        // The code gets a second part in front, the region, in the honeys and in the customers
        // alike. Nobody has a region yet on either side, so the keys still meet and nothing is
        // reported.
        PonEnlace(mieles, "COMARCA", s->pedidos);
        PonEnlace(s->clientes, "COMARCA", s->pedidos);
        PonPropiedad(mieles->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("COMARCA"));
        PonPropiedad(s->clientes->GetObjeto(moCampo, Id("MIEL")), Campo_CampoPadre, Id("COMARCA"));
        QVERIFY(mieles->DeleteObjeto(moIndice, Id("ID")));
        PonIndice(mieles, "ID", tiClaveUnica, {"COMARCA", "ID"});
        QCOMPARE(dice(), QStringList());
        // Now the transfer gives the honeys the region "1" while the customers have none. The key
        // of Romero begins with a region that the customer's link lacks, so the one link that
        // still worked would find nothing.
        ZCMapObjeto* traspaso = mieles->NewObjeto(moTraspasoCampo);
        PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id("COMARCA"));
        PonPropiedad(traspaso, TraspasoCampo_Formula, ZCFormula(QString("\"1\"")));
        QCOMPARE(dice(),
                 QStringList{"CLIENTES, MIEL, donde «Romero» quedaría en «R» (escriba en MIELES la ficha R, con "
                             "ese código): 1 registro"});
        Repon(antes);
        // After the return to the saved box the link becomes a plain text. A text has no table
        // behind it to lend it a name, so "Romero" would be read as its code R.
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("MIEL")));
        PonCampo(s->clientes, {"MIEL", tcAlfaLatin1, 20});
        QCOMPARE(dice(), QStringList{"CLIENTES, MIEL, donde «Romero» sería «R»: 1 registro"});
        QVERIFY(Instala());
        // Each client begins with none from now on.
        PonPropiedad(s->pedidos, Tabla_ResideEn, qint8(rtMemoria));
        QCOMPARE(dice(), QStringList{"PEDIDOS, la tabla entera: 1 registro"});
        QVERIFY(Instala());
        QCOMPARE(dice(), QStringList());
    }

    // Under a unique key one of two equal records could no longer be found, so this is not a loss
    // that somebody can accept. The change says by Impide that it blocks the installation, and its
    // text names the second record, 000004 Ana.
    void unaClaveUnicaNuevaNoEscondeFichas()
    {
        ZCRegistro tocaya = s->Cliente("Ana");
        QVERIFY(Escribe(tocaya));
        const ZCMapObjeto* indice = PonIndice(s->clientes, "UNICO", tiClaveUnica, {"NAME"});
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        // The call asks to install at once, without having read anything. It returns OK all the
        // same; that nothing was installed is told by instalada.
        QCOMPARE(Prepara(true, {}, respuesta), OK);
        QVERIFY(!respuesta.instalada);
        QVERIFY2(respuesta.cambios.size() == 1 && respuesta.cambios.first().Impide() &&
                     respuesta.cambios.first().texto.contains("000004 Ana"),
                 qPrintable(Textos(respuesta.cambios).join('\n')));
        QVERIFY(!Instala()); // by the command of older programs
        // Everybody goes on as before.
        QCOMPARE(Busca("NAME", "Ana"), (QVector<quint32>{1, 4}));
        // Once the names differ, the same version goes in without any change to its definitions,
        // and the new key finds record 4.
        Cambia(4, "NAME", "Anabel");
        QVERIFY(Instala());
        QCOMPARE(Busca("UNICO", "Anabel"), (QVector<quint32>{4}));
        // A key that is there follows its field, whatever it holds.
        QVERIFY(indice);
        // The unique key is there already and its field gets another name with the same mark. That
        // must not be taken for a new key which would first have to be checked against the
        // contents.
        Renombra(s->clientes, moCampo, "NAME", "NOMBRE", "NAME");
        QVERIFY(Instala());
    }

    /// Trips have neither code nor name: only what is written in them tells which they are.
    void unaClaveRepetidaSeReconoceSinCodigo()
    {
        ZCMapObjeto* viajes = NuevoObjeto(s->GetCajaDatos(), moTabla, "VIAJES");
        PonEnlace(viajes, "CLIENTE", s->clientes);
        PonCampo(viajes, {"DIA", tcFecha, 3});
        QVERIFY(Instala());
        // Two trips with the same customer and day are allowed as long as there is no unique key.
        // The table has neither an ID nor a NAME, so the message about them has to be put together
        // from their contents: the name of the customer behind the link, and the date.
        for (int i = 0; i < 2; ++i) {
            ZCRegistro viaje(viajes);
            s->Pon(viaje, "CLIENTE", "000002");
            s->Pon(viaje, "DIA", "2026-12-24");
            QVERIFY(Escribe(viaje));
        }
        PonIndice(viajes, "UNICO", tiClaveUnica, {"CLIENTE", "DIA"});
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(true, {}, respuesta), OK);
        QCOMPARE(respuesta.cambios.size(), 1);
        QVERIFY2(respuesta.cambios.first().texto.startsWith("Berta, 24/12"),
                 qPrintable(respuesta.cambios.first().texto));
    }

    // A field that is new in a table with records is empty in all of them, so a unique key on it
    // would find three equal keys at once. The change that blocks the version carries a condition
    // for the index in its marca, and using it is a way to get the version in.
    void unaClaveUnicaNuevaDiceQueHacerConLosVacios()
    {
        PonCampo(s->clientes, {"NIF", tcAlfa40, 6});
        ZCMapObjeto* indice = PonIndice(s->clientes, "NIF", tiClaveUnica, {"NIF"});
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(true, {}, respuesta), OK);
        QVERIFY(!respuesta.instalada);
        QCOMPARE(respuesta.cambios.size(), 1);
        QCOMPARE(respuesta.cambios.first().registros, 3u);
        QVERIFY(respuesta.cambios.first().GetTexto().contains("not(#NIF:isEmpty())"));
        // Who does what it says can go on with empty ones, and still has each number once.
        PonPropiedad(indice, Indice_CondicionParaIndexar, ZCFormula(respuesta.cambios.first().marca));
        QVERIFY(Instala());
        // These become the records 4, 5 and 6. The condition leaves the two empty ones out of the
        // key, so they do not collide; "B26" gets in once, with number 6, and a second record with
        // it is rejected when it is written.
        for (const char* nif : {"", "", "B26"}) {
            ZCRegistro cliente = s->Cliente("Nueva");
            s->Pon(cliente, "NIF", nif);
            QVERIFY(Escribe(cliente));
        }
        ZCRegistro repetida = s->Cliente("Otra");
        s->Pon(repetida, "NIF", "B26");
        QVERIFY(!Escribe(repetida));
        QCOMPARE(Busca("NIF", "B26"), (QVector<quint32>{6}));
    }

    /// It says the same as before, but its field holds less.
    void unaClaveQueSigueIgualNoEscondeFichas_data()
    {
        QTest::addColumn<int>("modo");
        QTest::addColumn<int>("tipo");
        QTest::addColumn<int>("longitud");
        // Shortened to one character, "Ana" and "Alba" would both give the key "A".
        QTest::newRow("a formula, of a shorter text") << int(mpiFormula) << int(tcAlfaLatin1) << 1;
        // None of the names is a number, so they would lose what tells them apart. This row takes
        // a portion of the field and the next one the whole of it, as the two can be compared in
        // different ways.
        QTest::newRow("a portion, of a number") << int(mpiCampoPorcion) << int(tcNumerico) << 4;
        QTest::newRow("the whole field, of a number as long") << int(mpiCampoCompleto) << int(tcNumerico) << 20;
    }
    void unaClaveQueSigueIgualNoEscondeFichas()
    {
        QFETCH(int, modo);
        QFETCH(int, tipo);
        QFETCH(int, longitud);
        // The definition of the key stays the same from here to the end; what changes is the field
        // it reads. A server that looked only for changed indexes would let the version in.
        ZCMapObjeto* indice = NuevoObjeto(s->clientes, moIndice, "MISMA");
        PonPropiedad(indice, Indice_TipoIndice, qint8(tiClaveUnica));
        PonParte(indice, EMIModoParteIndice(modo), modo == mpiCampoCompleto ? cpiNinguna : cpiAlfa256, 4, "NAME",
                 "#NAME");
        QVERIFY(Instala());
        ZCRegistro otra = s->Cliente("Alba");
        QVERIFY(Escribe(otra));
        ZCMapObjeto* campo = s->clientes->GetObjeto(moCampo, Id("NAME"));
        PonPropiedad(campo, Campo_Tipo, qint8(tipo));
        PonPropiedad(campo, Campo_Longitud, quint16(longitud));
        // The refusal must leave the installed version as it was. After that the field becomes a
        // text again, now with 40 characters, and the same key has room for the different names.
        QVERIFY(!Instala());
        PonPropiedad(campo, Campo_Tipo, qint8(tcAlfaLatin1));
        PonPropiedad(campo, Campo_Longitud, quint16(40));
        QVERIFY(Instala());
    }

    // Marks that the server does not know leave it with one field gone and another one new. It
    // proposes that the one has become the other, and whoever installs may say no to each
    // proposal. A refused one means the loss that GetPerdida describes.
    void loQueNoTieneMarcaSePropone()
    {
        Renombra(s->clientes, moCampo, "NAME", "NOMBRE", "motra");
        Renombra(s->GetCajaDatos(), moTabla, "PEDIDOS", "ENCARGOS", "motras");
        RespuestaInstalacion respuesta, hecha;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), (QStringList{"CLIENTES: NAME es ahora NOMBRE (3 registros)",
                                                         "PEDIDOS es ahora ENCARGOS (1 registro)"}));
        QCOMPARE(respuesta.cambios.first().marca, QString("NAME"));
        QCOMPARE(respuesta.cambios.first().GetPerdida().GetTexto(), QString("CLIENTES, NAME: 3 registros"));
        // One answer is wrong, and can be mended: the values come back to a field of their name.
        respuesta.cambios.first().aceptado = false;
        QCOMPARE(Prepara(true, respuesta.cambios, hecha), OK);
        QVERIFY(hecha.instalada);
        QCOMPARE(Lee(1, "NOMBRE"), QString());
        QCOMPARE(LeeDe(s->pedidos, 1, "CLIENTE"), QString("000002"));
        // A new field with the name that was refused before. The values are still kept under it,
        // so the server offers them back, and after the installation record 1 reads "Ana" again.
        PonCampo(s->clientes, {"NAME", tcAlfaLatin1, 20})->SetMarca("mmas");
        QVERIFY(Guarda());
        respuesta = hecha = {};
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList{"CLIENTES: NAME vuelve a tener lo que tenía (3 registros)"});
        // The lock that Entra took is given back before this installation and taken again after
        // it. The box that is opened then has the mark NAME on the field, where the one that was
        // saved said mmas.
        QCOMPARE(RemotoDevCajaUnlock(url, desarrollo, s->GetIDCaja()), OK);
        QCOMPARE(Prepara(true, respuesta.cambios, hecha), OK);
        QVERIFY(hecha.instalada);
        QCOMPARE(Lee(1, "NAME"), QString("Ana"));
        // The project has learnt it, so that no other server asks again; and whoever edits it next gets that version.
        QByteArray guardada;
        QCOMPARE(
            RemotoDevCajaLockAbrir(url, desarrollo, "ventas", s->GetIDCaja(), s->GetCajaDatos()->GetBuild(), guardada),
            OK);
        ZCMapCajaDatos proyecto;
        QDataStream flujo(guardada);
        QVERIFY(proyecto.LoadBinary(flujo));
        QCOMPARE(proyecto.GetObjeto(moTabla, Id("CLIENTES"))->GetObjeto(moCampo, Id("NAME"))->GetMarca(),
                 QString("NAME"));
    }

    /// A field of its name that holds something else gets it only if somebody wants that.
    void loQueEraDeOtroTipoSeOfreceSinMarcar()
    {
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("SALDO")));
        QVERIFY(Instala());
        // Two turns with the same situation, since each of them only asks and installs nothing. A
        // date cannot be what the balance was, so the offer comes with aceptado false; a number
        // with the same decimals comes with it true.
        for (const bool mismo : {false, true}) {
            PonCampo(s->clientes, {"SALDO", mismo ? tcNumerico : tcFecha, 6, mismo ? 2 : 0, mismo})->SetMarca("mmas");
            QVERIFY(Guarda());
            RespuestaInstalacion respuesta;
            QCOMPARE(Prepara(false, {}, respuesta), OK);
            QCOMPARE(Textos(respuesta.cambios),
                     QStringList{"CLIENTES: SALDO vuelve a tener lo que tenía (3 registros)"});
            QCOMPARE(respuesta.cambios.first().aceptado, mismo);
            QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("SALDO")));
        }
    }

    /// What a table has become shows only when somebody has said which one it is.
    void loQueSeAceptaNoSePreguntaOtraVez()
    {
        Renombra(s->GetCajaDatos(), moTabla, "PEDIDOS", "ENCARGOS", "motras");
        Renombra(s->pedidos, moCampo, "IMPORTE", "TOTAL", "motro");
        // The update of the orders reads the renamed field, so its formula has to be changed with
        // it, or the version would add up something that is not there.
        SetFormulaValorComponenteActualizacion(
            GetComponenteActualizacion(s->pedidos->GetObjetoEn(moActualizacion, 0), 0), ZCFormula("#TOTAL"));
        Renombra(s->clientes, moCampo, "NAME", "NOMBRE", "mnombre");
        QVERIFY(Guarda());
        RespuestaInstalacion respuesta;
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(respuesta.cambios.first().campo, QString("NAME"));
        respuesta.cambios.first().aceptado = false; // nor does a "no" become a yes
        // The questions come in rounds: what has happened to the fields of a table can be asked
        // only after the table itself has been recognised. Each round returns what was read with
        // the answers as they were, and an answer once given must not be asked again or turned
        // round. Three rounds are enough, or the check below fails.
        for (int i = 0; i < 3 && !respuesta.instalada; ++i) {
            const CambiosInstalacion leidos = respuesta.cambios;
            respuesta = {};
            QCOMPARE(Prepara(true, leidos, respuesta), OK);
        }
        QVERIFY(respuesta.instalada);
        QCOMPARE(LeeDe(s->pedidos, 1, "TOTAL"), QString("30.00"));
        QCOMPARE(Lee(1, "NOMBRE"), QString());
    }

    /// A payment was chosen from one list, and what takes its place from another one.
    void unNombreNuevoNoCallaLoQueSeLeera()
    {
        // Creates a list with one item and a field of the same name that chooses from it. Both
        // lists use the code E, once for "Efectivo" and once for "Entregado", so the stored value
        // would fit either list and mean something else.
        const auto elige = [this](const char* lista, const char* item) {
            ZCMapObjeto* items = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, lista);
            NuevoObjeto(items, moTablaEstaticaItem, "E")->SetNombres(ZCStringsMapIdiomas(item));
            CrearCampoPunteroEstatica(s->clientes, items)->SetIdentificadorOnly(Id(lista), false);
        };
        elige("PAGO", "Efectivo");
        QVERIFY(Instala());
        Cambia(1, "PAGO", "E");
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("PAGO")));
        elige("ENVIO", "Entregado");
        QVERIFY(Guarda());
        RespuestaInstalacion respuesta, segunda, hecha;
        const QString renombre = "CLIENTES: PAGO es ahora ENVIO (1 registro)";
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList{renombre});
        // Accepting the new name has a consequence that could not be shown before: the kept E
        // would now read as "Entregado". The server does not install yet but returns both lines,
        // and goes ahead when that longer list is confirmed.
        QCOMPARE(Prepara(true, respuesta.cambios, segunda), OK);
        QCOMPARE(Textos(segunda.cambios),
                 (QStringList{renombre, "CLIENTES, ENVIO, donde «Efectivo» sería «Entregado» (si no es lo mismo, dé "
                                        "otro código que E a ese ítem): 1 registro"}));
        QCOMPARE(Prepara(true, segunda.cambios, hecha), OK);
        QVERIFY(hecha.instalada);
        QCOMPARE(Lee(1, "ENVIO"), QString("E"));
    }

    /// As a server left it whose conditions gave other values.
    void loQueDecidioUnaCondicionSeRehace()
    {
        PonPropiedad(PonIndice(s->clientes, "CON_SALDO", tiAceptaRepetidas, {"NAME"}), Indice_CondicionParaIndexar,
                     ZCFormula("#SALDO>0"));
        QVERIFY(Instala());
        QVERIFY(servidor->Para());
        {
            // The query is declared after the connection and so is destroyed before it, as the
            // destructor of BaseParada needs. The block ends before the server starts, so that
            // nobody else has the database open then.
            const BaseParada base(*servidor);
            QSqlQuery pone = base.Consulta();
            QVERIFY(pone.exec("SELECT id FROM indices WHERE indice='CON_SALDO'") && pone.next());
            const QString indice = pone.value(0).toString();
            // The entries of an index are in a table called k and its number. All three customers
            // have a balance above 0, so three rows have to go. With them gone and the stored
            // design replaced, the search at the end can only succeed if the server has built the
            // index again by itself when it started.
            QVERIFY(pone.exec("DELETE FROM k" + indice) && pone.numRowsAffected() == 3);
            QVERIFY(pone.prepare("UPDATE indices SET diseno=? WHERE id=" + indice));
            pone.addBindValue(
                QByteArray::fromHex("0000000300000018000000000000000000000010002300530041004c0044004f003e003000000000"
                                    "ffffffff00000000044e414d4500000000ffffffffffffffff0100000004000000140000000000"));
            QVERIFY(pone.exec());
        }
        QVERIFY(servidor->Arranca());
        Entra();
        QCOMPARE(Busca("CON_SALDO", "Berta"), (QVector<quint32>{2}));
    }

    /// Two that have come to give the same, without anybody having written them.
    void quienFaltaEnUnaClaveRehechaSeNombra()
    {
        // The key is unique and is calculated by a formula, so the database holds keys that no
        // field contains as such.
        PonParte(PonIndice(s->clientes, "APODO", tiClaveUnica, {}), mpiFormula, cpiAlfa256, 10, "", "#NAME");
        QVERIFY(Instala());
        QVERIFY(servidor->Para());
        {
            const BaseParada base(*servidor);
            QSqlQuery pone = base.Consulta();
            QVERIFY(pone.exec("SELECT id FROM tablas WHERE tabla='CLIENTES'") && pone.next());
            const QString tabla = "r" + pone.value(0).toString();
            pone.finish();
            // The records are in a table called r and its number. Copying the contents of record 2
            // into record 3 behind the server's back gives two records with the same key, which
            // the server would have refused from a client.
            QVERIFY(pone.exec(QString("UPDATE %1 SET datos=(SELECT datos FROM %1 WHERE n=2) WHERE n=3").arg(tabla)));
            // A stored design that differs from the installed one makes the server calculate the
            // key again when it starts. It has to start in spite of the two equal records, say so
            // in its output, and keep the first, number 2, in the key.
            QVERIFY(pone.exec("UPDATE indices SET diseno='x' WHERE indice='APODO'") && pone.numRowsAffected() == 1);
        }
        QVERIFY(servidor->Arranca());
        QVERIFY2(servidor->GetInicio().contains("hay fichas con la misma clave APODO"),
                 qPrintable(servidor->GetInicio()));
        Entra();
        QCOMPARE(Busca("APODO", "Berta"), (QVector<quint32>{2}));
    }

    // An index with a condition depends on more than its own definition: on formulas behind
    // formulas, constants, names of list items, types of computed fields and included files. Each
    // part changes one of these, leaves the index as it is, and expects its entries to follow.
    void lasClavesSiguenALoQueLeeSuCondicion()
    {
        PonCampo(s->clientes, {"NETO", tcFormulaNumerica, 0, 2, true, "#SALDO*2"});
        ZCMapObjeto* debe = PonCampo(s->clientes, {"DEBE", tcFormulaNumerica, 0, 2, true, "#NETO+1"});
        PonPropiedad(PonIndice(s->clientes, "DEUDORES", tiAceptaRepetidas, {"NAME"}), Indice_CondicionParaIndexar,
                     ZCFormula("#DEBE>20"));
        QVERIFY(Instala());
        // With NETO as twice the balance, DEBE is 12.5 x 2 + 1 = 26, above the 20 of the
        // condition. Once NETO is the balance itself it is 13.5 and Carla has to leave the index,
        // although only a formula two steps away has changed.
        QCOMPARE(Busca("DEUDORES", "Carla"), (QVector<quint32>{3}));
        PonPropiedad(s->clientes->GetObjeto(moCampo, Id("NETO")), Campo_Formula, ZCFormula("#SALDO"));
        QVERIFY(Instala());
        QCOMPARE(Busca("DEUDORES", "Carla"), QVector<quint32>());
        // Two alike that come into a unique key by it would hide each other.
        PonPropiedad(PonIndice(s->clientes, "UNICO", tiClaveUnica, {"SALDO"}), Indice_CondicionParaIndexar,
                     ZCFormula("#DEBE>20"));
        QVERIFY(Instala());
        // The unique key on the balance has held Berta alone, as the other two stand at 13.5. Now
        // they get 22.5, and both would enter with the same 12.5. When Ana's balance becomes 13
        // the two keys differ and the version is accepted.
        PonPropiedad(debe, Campo_Formula, ZCFormula("#NETO+10"));
        QVERIFY(!Instala());
        Cambia(1, "SALDO", "13");
        QVERIFY(Instala());
        QCOMPARE(Busca("DEUDORES", "Carla"), (QVector<quint32>{3}));
        // The words of the project are read, too.
        ZCMapObjeto* fuera = NuevoObjeto(s->GetCajaDatos(), moConstante, "FUERA");
        fuera->SetNombres(ZCStringsMapIdiomas("Ana"));
        PonPropiedad(PonIndice(s->clientes, "OTRAS", tiAceptaRepetidas, {"NAME"}), Indice_CondicionParaIndexar,
                     ZCFormula("#NAME!~" + fuera->GetFullID().GetTexto()));
        QVERIFY(Instala());
        QCOMPARE(Busca("OTRAS", "Carla"), (QVector<quint32>{3}));
        fuera->SetNombres(ZCStringsMapIdiomas("Carla"));
        QVERIFY(Instala());
        QCOMPARE(Busca("OTRAS", "Carla"), QVector<quint32>());
        ZCMapObjeto* estados = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "ESTADOS");
        ZCMapObjeto* bueno = NuevoObjeto(estados, moTablaEstaticaItem, "B");
        bueno->SetNombres(ZCStringsMapIdiomas("Bueno"));
        CrearCampoPunteroEstatica(s->clientes, estados)->SetIdentificadorOnly(Id("ESTADO"), false);
        // The index has no field of its own, just a formula that goes through the choice to the
        // name of the item. The customer's record keeps its B throughout; giving the item another
        // name is what has to change the key.
        ZCMapObjeto* porEstado = PonIndice(s->clientes, "ESTADO", tiAceptaRepetidas, {});
        PonParte(porEstado, mpiFormula, cpiAlfa256, 10, "", "#ESTADO.NAME");
        QVERIFY(Instala());
        Cambia(3, "ESTADO", "B");
        QCOMPARE(Busca("ESTADO", "Bueno"), (QVector<quint32>{3}));
        bueno->SetNombres(ZCStringsMapIdiomas("Fiel"));
        QVERIFY(Instala());
        QCOMPARE(Busca("ESTADO", "Fiel"), (QVector<quint32>{3}));
        // So is the type of a calculated field: 20 and 5 are 205 as texts.
        ZCMapObjeto* ano = PonCampo(s->clientes, {"ANO", tcFormulaAlfabetica, 0, 0, false, "left(\"2015\",2)"});
        PonPropiedad(PonIndice(s->clientes, "DE_ANO", tiAceptaRepetidas, {"NAME"}), Indice_CondicionParaIndexar,
                     ZCFormula("#ANO+5=25"));
        QVERIFY(Instala());
        QCOMPARE(Busca("DE_ANO", "Carla"), QVector<quint32>());
        // Only the type of the computed field changes, not its formula. As a number 20 + 5 gives
        // 25, which is what the condition asks for.
        PonPropiedad(ano, Campo_Tipo, qint8(tcFormulaNumerica));
        QVERIFY(Instala());
        QCOMPARE(Busca("DE_ANO", "Carla"), (QVector<quint32>{3}));
        // So are the files that a script includes.
        ZCBankFile* falta = s->GetCajaDatos()->GetBank().NewItemFile("falta.js");
        falta->SetContenido("var falta = \"Ana\";");
        ZCFormula script;
        // The script names the file by the identifier of the box. When the contents of the file
        // change from "Ana" to "Carla" the text of the condition stays the same, so the server has
        // to look into the file to see that the index needs new entries.
        script.SetFormulaJavaScript("#include \"" + s->GetIDCaja() +
                                    "/falta.js\"\ntheRegister.fieldToString(\"NAME\") != falta");
        PonPropiedad(PonIndice(s->clientes, "PRESENTES", tiAceptaRepetidas, {"NAME"}), Indice_CondicionParaIndexar,
                     script);
        QVERIFY(Instala());
        QCOMPARE(Busca("PRESENTES", "Carla"), (QVector<quint32>{3}));
        falta->SetContenido("var falta = \"Carla\";");
        QVERIFY(Instala());
        QCOMPARE(Busca("PRESENTES", "Carla"), QVector<quint32>());
    }

    /// What somebody has written in a total stays, and the rest of it is what the orders add by now: 30 of one.
    void unTotalSigueALaVersion()
    {
        // Looks the component up each time, since it is changed by many of the versions below.
        const auto componente = [this] {
            return s->pedidos->GetObjeto(moActualizacion, Id("ACTUALIZA"))
                ->GetObjeto(moComponenteActualizacion, Id("COMPACT"));
        };
        const auto suma = [&](const char* formula) {
            SetFormulaValorComponenteActualizacion(componente(), ZCFormula(QString(formula)));
        };
        const auto decimales = [this](int n) {
            ZCMapObjeto* saldo = s->clientes->GetObjeto(moCampo, Id("SALDO"));
            PonPropiedad(saldo, Campo_Decimales, quint8(n));
            saldo->SetModified();
        };
        const char* otraCosa = "CLIENTES, SALDO, que suma otra cosa, y en 3 hay algo escrito: 1 registro";
        ZCMapObjeto* veces = nullptr;
        // Takes the orders out of the balance by pointing their component to NADA, which no
        // customer has, and adds a table of coupons that count 1 each. There are no coupons, so
        // the total falls back to the 12.50 that were written.
        const auto vales = [&] {
            SetIDCampoComponenteActualizacion(componente(), Id("NADA"));
            ZCMapObjeto* vales = NuevoObjeto(s->GetCajaDatos(), moTabla, "VALES");
            PonCampo(vales, {"ID", tcAlfa40, 4});
            PonIndice(vales, "ID", tiClaveUnica, {"ID"});
            PonEnlace(vales, "CLIENTE", s->clientes);
            ZCMapObjeto* actualizacion = vales->NewObjeto(moActualizacion);
            SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
            ZCMapObjeto* suyo = actualizacion->NewObjeto(moComponenteActualizacion);
            SetIDCampoComponenteActualizacion(suyo, Id("SALDO"));
            SetFormulaValorComponenteActualizacion(suyo, ZCFormula(QString("1")));
        };
        const struct
        {
            // Each version starts from the one before, so the order of the rows matters. Berta's
            // balance is her written 12.50 plus what her one order gives: twice 30 makes 72.50,
            // three times 102.50, four times 132.50, and 30 + 1 makes 43.50. Ana has no orders and
            // stays at 12.50, apart from the versions without decimals.
            const char* que;
            std::function<void()> cambia;
            const char *saldoDeAna, *saldoDeBerta;
            const char* dice = "";
        } versiones[] = {
            {"nothing", [] {}, "12.50", "42.50"},
            {"another formula", [&] { suma("#IMPORTE*2"); }, "12.50", "72.50", otraCosa},
            {"a computed field",
             [&] {
                 PonCampo(s->pedidos, {"TRIPLE", tcFormulaNumerica, 0, 2, true, "#IMPORTE*3"})->SetMarca("mt");
                 suma("#TRIPLE");
             },
             "12.50", "102.50", otraCosa},
            {"which gives something else",
             [&] {
                 PonPropiedad(s->pedidos->GetObjeto(moCampo, Id("TRIPLE")), Campo_Formula,
                              ZCFormula(QString("#IMPORTE*4")));
             },
             "12.50", "132.50", otraCosa},
            {"a function of the solution",
             [&] {
                 veces = NuevoObjeto(s->GetCajaDatos(), moFuncion, "VECES");
                 PonInstrucciones(veces, {{ciSetDatoRetornoProceso, {"2"}, {}}});
                 suma(("#IMPORTE*fun:" + veces->GetFullID().GetTexto() + "()").toLatin1().constData());
             },
             "12.50", "72.50", otraCosa},
            {"which gives something else",
             [&] {
                 veces->DeleteAllObjetos(moInstruccion);
                 PonInstrucciones(veces, {{ciSetDatoRetornoProceso, {"4"}, {}}});
             },
             "12.50", "132.50", otraCosa},
            {"a script that only clients can run",
             [&] {
                 // The server has no answer to this script, so nothing is added and the written
                 // part remains alone.
                 ZCFormula script;
                 script.SetFormulaJavaScript("theApp.getUserCode()");
                 SetFormulaValorComponenteActualizacion(componente(), script);
             },
             "12.50", "12.50", otraCosa},
            {"the function again",
             [&] { suma(("#IMPORTE*fun:" + veces->GetFullID().GetTexto() + "()").toLatin1().constData()); }, "12.50",
             "132.50", otraCosa},
            {"no decimals", [&] { decimales(0); }, "12", "132",
             "CLIENTES, SALDO, donde «12,50» sería «12»: 3 registros"},
            {"a field beside it",
             [&] {
                 // A version that touches the table but not the total. It shows that the sum is
                 // not added a second time, and that the lost 50 cents stay on hold until the
                 // decimals return two versions later.
                 PonCampo(s->clientes, {"MAS", tcNumerico, 2});
             },
             "12", "132"},
            {"decimals again", [&] { decimales(2); }, "12.50", "132.50"},
            {"the total goes", [&] { QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("SALDO"))); }, "", "",
             "CLIENTES, SALDO: 3 registros"},
            {"and returns to another formula",
             [&] {
                 // The balance comes back under its old mark but with another formula. What had
                 // been written, 12.50, is recovered, and the orders are added anew as 30 + 1; the
                 // old total of 132.50 must not come back.
                 PonCampo(s->clientes, {"SALDO", tcNumerico, 6, 2, true})->SetMarca("SALDO");
                 suma("#IMPORTE+1");
             },
             "12.50", "43.50"},
            {"nobody adds to it", [&] { SetCondicionComponenteActualizacion(componente(), ZCFormula(QString("0"))); },
             "12.50", "12.50", otraCosa},
            {"the orders again", [&] { SetCondicionComponenteActualizacion(componente(), ZCFormula()); }, "12.50",
             "43.50", otraCosa},
            {"a total that was a plain field", [&] { SetIDCampoComponenteActualizacion(componente(), Id("NADA")); },
             "12.50", "43.50"},
            {"which keeps what it holds", [&] { SetIDCampoComponenteActualizacion(componente(), Id("SALDO")); },
             "12.50", "43.50",
             "CLIENTES, SALDO, que sigue con lo que tiene y solo suma lo nuevo (un campo nuevo empezaría con la suma): "
             "3 registros"},
            {"a new table takes over", vales, "12.50", "12.50", otraCosa},
            {"and goes again", [&] { QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("VALES"))); }, "12.50",
             "12.50"},
            {"and the orders add again", [&] { SetIDCampoComponenteActualizacion(componente(), Id("SALDO")); }, "12.50",
             "43.50", otraCosa},
            {"coupons, once more", vales, "12.50", "12.50", otraCosa},
            {"and in their place the orders",
             [&] {
                 QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("VALES")));
                 SetIDCampoComponenteActualizacion(componente(), Id("SALDO"));
             },
             "12.50", "43.50", otraCosa},
        };
        for (const auto& version : versiones) {
            // The same course for each row: change the box, save it, ask, compare the text,
            // install with what was read, and look at the balances of Ana and Berta.
            version.cambia();
            RespuestaInstalacion respuesta;
            QVERIFY(Guarda());
            QCOMPARE(Prepara(false, {}, respuesta), OK);
            QCOMPARE(Textos(respuesta.cambios).join('\n'), QString(version.dice));
            // The advice is expected exactly for the message otraCosa. The comparison is between
            // pointers, which works because those rows use that same variable; a row with the text
            // copied out would not be recognised.
            QCOMPARE(ZCCambioInstalacion::GetConsejo(respuesta.cambios).isEmpty(), version.dice != otraCosa);
            QCOMPARE(Prepara(true, QList(respuesta.cambios), respuesta), OK);
            QVERIFY2(respuesta.instalada, version.que);
            const QString ana = Lee(1, "SALDO"), berta = Lee(2, "SALDO");
            QVERIFY2(ana == version.saldoDeAna && berta == version.saldoDeBerta,
                     qPrintable(QString("%1: %2 and %3").arg(version.que, ana, berta)));
        }
    }

    /// They go on from what somebody has written there, as numbers do.
    void lasHorasYLosDiasTambienSuman()
    {
        const QList<const char*> totales{"DURA", "ENTREGA", "AVISO"};
        // The amount of an order is taken in the unit of each total: seconds in an hour, days in a
        // date and in a moment. So 30 gives 00:00:30 in the first.
        PonCampo(s->clientes, {"DURA", tcHora, 3});
        PonCampo(s->clientes, {"ENTREGA", tcFecha, 3});
        PonCampo(s->clientes, {"AVISO", tcTiempo, 4});
        ZCMapObjeto* actualizacion = s->pedidos->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
        // Replaces the components of the update, one for each total, all with the same formula,
        // and installs that as a version.
        const auto suma = [&](const char* formula) {
            actualizacion->DeleteAllObjetos(moComponenteActualizacion);
            for (const char* total : totales) {
                ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
                SetIDCampoComponenteActualizacion(componente, Id(total));
                SetFormulaValorComponenteActualizacion(componente, ZCFormula(QString(formula)));
            }
            return Instala();
        };
        const auto hay = [&] {
            QStringList valores;
            for (const char* total : totales)
                valores += Lee(2, total);
            return valores.join(' ');
        };
        QVERIFY(suma("#IMPORTE"));
        QCOMPARE(hay(), QString("00:00:30  1970-01-31T01:00:00"));
        // Somebody writes dates into totals that already contain the 30 of the order, so the part
        // that is their own lies 30 days earlier, on 2 December 2025. With twice the amount it
        // becomes 60 days after that, 31 January; with an amount of 0 the 2 December itself
        // appears.
        CambiaDe(s->clientes, 2, {{"ENTREGA", "2026-01-01"}, {"AVISO", "2026-01-01T08:00:00"}});
        QVERIFY(suma("#IMPORTE*2"));
        QCOMPARE(hay(), QString("00:01:00 2026-01-31 2026-01-31T08:00:00"));
        CambiaDe(s->pedidos, 1, {{"IMPORTE", "0"}});
        QCOMPARE(hay(), QString("00:00:00 2025-12-02 2025-12-02T08:00:00"));
    }

    /// Orders find who gets them by a zone and a name, without his code.
    void unEnlacePorClaveSigueASusFormulas()
    {
        // Gives the link its two formulas, one for each part of the key, and the length of that
        // key as it is now. It has to be called again whenever a part of the key changes its
        // length, as happens with ZONA below.
        const auto resuelve = [this](const char* nombre) {
            ZCMapObjeto* enlace = s->pedidos->GetObjeto(moCampo, Id("K"));
            PonPropiedad(enlace, Campo_Resolucion,
                         QList<ZCFormula>{ZCFormula(QString("#EN_ZONA")), ZCFormula(QString(nombre))});
            PonPropiedad(enlace, Campo_Longitud,
                         quint16(GetLongitudClaveIndice(s->clientes->GetObjeto(moIndice, Id("LUGAR")))));
            enlace->SetModified();
        };
        const auto recibidos = [this] { return QStringList{Lee(1, "RECIBE"), Lee(2, "RECIBE")}; };
        PonCampo(s->clientes, {"ZONA", tcNumerico, 2});
        PonCampo(s->clientes, {"RECIBE", tcNumerico, 6, 2, true});
        PonIndice(s->clientes, "LUGAR", tiClaveUnica, {"ZONA", "NAME"});
        PonCampo(s->pedidos, {"EN_ZONA", tcNumerico, 2});
        PonCampo(s->pedidos, {"PARA", tcAlfaLatin1, 20, 0, false, "", ""});
        PonCampo(s->pedidos, {"DE", tcAlfaLatin1, 20, 0, false, "", ""});
        QVERIFY(Instala());
        // Nobody has written a zone, so it is 0 in the order and in the customers, and the name
        // decides which record the key finds.
        CambiaDe(s->pedidos, 1, {{"PARA", "Berta"}, {"DE", "Ana"}});

        ZCMapObjeto* enlace = PonCampo(s->pedidos, {"K", tcAlfaLatin1, 22});
        PonPropiedad(enlace, Campo_TipoEnlace, qint8(cpIndirectoReal));
        PonPropiedad(enlace, Campo_TablaEnlazada, s->clientes->GetFullID());
        PonPropiedad(enlace, Campo_IndicePuntero, Id("LUGAR"));
        resuelve("#PARA");
        ZCMapObjeto* actualizacion = s->pedidos->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, Id("K"));
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        SetIDCampoComponenteActualizacion(componente, Id("RECIBE"));
        SetFormulaValorComponenteActualizacion(componente, ZCFormula(QStringLiteral("#IMPORTE")));
        QVERIFY(Instala());
        QCOMPARE(recibidos(), (QStringList{"0.00", "30.00"}));
        // Keys get longer.
        ZCMapObjeto* zona = s->clientes->GetObjeto(moCampo, Id("ZONA"));
        // A longer zone moves the name further back in the key. The link has to be calculated
        // again in the new form, or the change of the amount would reach nobody. From 30 to 40
        // Berta must show 40 and not 70, so the old amount has to be taken off the right customer
        // as well.
        PonPropiedad(zona, Campo_Longitud, quint16(3));
        zona->SetModified();
        resuelve("#PARA");
        QVERIFY(Instala());
        CambiaDe(s->pedidos, 1, {{"IMPORTE", "40"}});
        QCOMPARE(recibidos(), (QStringList{"0.00", "40.00"}));
        // The order itself stays the same; its link now reads the other name. The 40 leaves Berta
        // and goes to Ana, without anybody having written an order.
        resuelve("#DE");
        QVERIFY(Instala());
        QCOMPARE(recibidos(), (QStringList{"40.00", "0.00"}));
        // The index may lead to nobody, or to somebody else.
        ZCMapObjeto* lugar = s->clientes->GetObjeto(moIndice, Id("LUGAR"));
        // Ana is left out of the index, so the link finds nobody and her 40 disappears. Without
        // the condition it finds her again, and the amount returns.
        PonPropiedad(lugar, Indice_CondicionParaIndexar, ZCFormula("#NAME!\"Ana\""));
        QVERIFY(Instala());
        QCOMPARE(recibidos(), (QStringList{"0.00", "0.00"}));
        PonPropiedad(lugar, Indice_CondicionParaIndexar, ZCFormula());
        QVERIFY(Instala());
        QCOMPARE(recibidos(), (QStringList{"40.00", "0.00"}));
    }

    /// Each record shows what it showed before, also where somebody had written before that was computed.
    void loCalculadoSeQueda()
    {
        // Switches SALUDO between a typed and a computed field and keeps its formula and mark, so
        // it remains one field with two possible sources for what it shows.
        const auto campo = [this](EMITipoCampo tipo, int longitud) {
            ZCMapObjeto* campo = s->clientes->GetObjeto(moCampo, Id("SALUDO"));
            PonPropiedad(campo, Campo_Tipo, qint8(tipo));
            PonPropiedad(campo, Campo_Longitud, quint16(longitud));
            campo->SetModified();
        };
        PonCampo(s->clientes, {"SALUDO", tcAlfaLatin1, 20})->SetMarca("otra"); // one of its name that goes
        QVERIFY(Instala());
        Cambia(1, "SALUDO", "Buenas");
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("SALUDO")));
        QVERIFY(Instala());
        PonCampo(s->clientes, {"SALUDO", tcAlfaLatin1, 20, 0, false, "\"Hola, \"+#NAME"})->SetMarca("ms");
        ZCMapObjeto* iva = PonCampo(s->clientes, {"IVA", tcFormulaNumerica, 0, 2, false, "#SALDO*0.21"});
        QVERIFY(Instala());
        // Ana's own words disappear from view while the field is computed and must be there when
        // it is typed again. For the others, what the formula showed last becomes the value.
        Cambia(1, "SALUDO", "Querida Ana");
        campo(tcFormulaAlfabetica, 0);
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "SALUDO"), QString("Hola, Ana"));
        QCOMPARE(Lee(1, "IVA"), QString("2.63"));
        PonPropiedad(iva, Campo_Tipo, qint8(tcNumerico));
        PonPropiedad(iva, Campo_Longitud, quint16(6));
        // At the same time the tax becomes a typed number: 12.5 x 0.21 = 2.625, and it keeps the
        // 2.63 that people have read. The greeting gets 10 characters, so "Hola, Berta" and "Hola,
        // Carla" are cut, while Ana's case is of another kind: her computed text would fit, but
        // her own one returns, cut to "Querida An".
        campo(tcAlfaLatin1, 10);
        QVERIFY(Guarda());
        RespuestaInstalacion respuesta;
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios),
                 (QStringList{"CLIENTES, SALUDO, donde «Hola, Berta» sería «Hola, Bert»: 2 registros",
                              "CLIENTES, SALUDO, donde «Hola, Ana» sería «Querida An»: 1 registro"}));
        QCOMPARE(InstalacionConsultada(url, desarrollo, "ventas").Instala(), OK); // nobody is asked
        QCOMPARE(Lee(1, "IVA"), QString("2.63"));
        QCOMPARE(Lee(1, "SALUDO"), QString("Querida An"));
        QCOMPARE(Lee(2, "SALUDO"), QString("Hola, Bert"));
        // With 20 characters again the full texts are back, so cutting them for a version has not
        // destroyed what was kept.
        campo(tcAlfaLatin1, 20);
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "SALUDO"), QString("Querida Ana"));
        QCOMPARE(Lee(2, "SALUDO"), QString("Hola, Berta"));
        // Unless somebody wants what is computed, for good.
        campo(tcFormulaAlfabetica, 0);
        QVERIFY(Instala());
        campo(tcAlfaLatin1, 20);
        QVERIFY(Guarda());
        respuesta = {};
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        // Who always says no is asked about the other one then, and comes to an end.
        for (const int cambios : {1, 2}) {
            QVERIFY(!respuesta.instalada);
            QCOMPARE(respuesta.cambios.size(), cambios);
            // Takes the changes out and leaves an empty answer behind, so that instalada and the
            // list checked in the next round belong to the call below and not to an earlier one.
            CambiosInstalacion leidos = std::exchange(respuesta, {}).cambios;
            for (ZCCambioInstalacion& cambio : leidos)
                cambio.aceptado = false;
            QCOMPARE(Prepara(true, leidos, respuesta), OK);
        }
        QVERIFY(respuesta.instalada);
        QCOMPARE(Lee(1, "SALUDO"), QString("Hola, Ana"));
        // Emptying a field counts as writing in it. A later version must not fill it again with
        // the former text or with what the formula gives.
        Cambia(1, "SALUDO", "");
        PonCampo(s->clientes, {"MAS", tcNumerico, 2});
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "SALUDO"), QString());
        // Nor does it pass for what the field held last when somebody makes that anew.
        Cambia(1, "SALUDO", "Ana");
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("SALUDO")));
        QVERIFY(Instala());
        PonCampo(s->clientes, {"SALUDO", tcAlfaLatin1, 20})->SetMarca("nueva");
        QVERIFY(Guarda());
        respuesta = {};
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Prepara(true, QList(respuesta.cambios), respuesta), OK);
        QVERIFY(respuesta.instalada);
        QCOMPARE(Lee(1, "SALUDO"), QString("Ana"));
    }

    /// As people read it, whatever the formula field says of its decimals: in the same field, or in a new one.
    void loCalculadoSeGuardaComoSeLee_data()
    {
        QTest::addColumn<int>("antes"); // the type of a field with that formula and those decimals
        QTest::addColumn<QString>("formula");
        QTest::addColumn<int>("decimales");
        QTest::addColumn<QString>("traspaso"); // of a new field: "#" from that one, or a formula
        QTest::addColumn<int>("ahora");
        QTest::addColumn<QString>("queda");
        QTest::addColumn<QString>("dice");
        const auto fila = [](const char* caso, EMITipoCampo antes, const char* formula, int decimales,
                             const char* traspaso, EMITipoCampo ahora, const char* queda, const char* dice = "") {
            QTest::newRow(caso) << int(antes) << QString(formula) << decimales << QString(traspaso) << int(ahora)
                                << QString(queda) << QString(dice);
        };
        // 12.5 x 0.21 = 2.625 becomes 2.63. The formula field says 0 decimals, but people see the
        // full value there, so the number must not be cut to 2 first.
        fila("no decimals said", tcFormulaNumerica, "#SALDO*0.21", 0, "", tcNumerico, "2.63");
        fila("...for a new field", tcFormulaNumerica, "#SALDO*0.21", 0, "#", tcNumerico, "2.63");
        fila("a price as a text", tcFormulaNumerica, "#SALDO/7", 2, "", tcAlfaLatin1, "1.79");
        fila("a whole number as a text", tcFormulaNumerica, "#SALDO*2", 0, "", tcAlfaLatin1, "25");
        // A formula that gives a text shows all of 2,625. Reading that text into two decimals cuts
        // it to 2,62, which people would notice, so this row expects a message while the rounded
        // one above does not.
        fila("a number in a text, which shows all of it", tcFormulaAlfabetica, "#SALDO*0.21", 0, "", tcNumerico, "2.62",
             "CLIENTES, VALOR, donde «2,625» sería «2,62»: 3 registros");
        fila("a day in a number", tcFormulaNumerica, "#DIA", 0, "", tcFecha, "2026-01-02");
        fila("a text in a number", tcFormulaNumerica, "#NAME", 0, "", tcAlfaLatin1, "Ana");
        fila("a moment that nobody has filled in", tcTiempo, "", 0, "#", tcTiempo, "");
        // 12.5 x 0.042 = 0.525, which has to be rounded up to 0.53 when a transfer formula fills a
        // number with two decimals.
        fila("half a cent", tcNumerico, "", 0, "#SALDO*0.042", tcNumerico, "0.53");
    }
    void loCalculadoSeGuardaComoSeLee()
    {
        QFETCH(int, antes);
        QFETCH(QString, formula);
        QFETCH(int, decimales);
        QFETCH(QString, traspaso);
        QFETCH(int, ahora);
        PonCampo(s->clientes, {"DIA", tcFecha, 3});
        // A case without a formula begins with a typed field, which needs a length; a computed one
        // gets 0.
        ZCMapObjeto* campo = PonCampo(s->clientes, {"VALOR", EMITipoCampo(antes), formula.isEmpty() ? 4 : 0, decimales,
                                                    false, formula.toLatin1().constData()});
        QVERIFY(Instala());
        Cambia(1, "DIA", "2026-01-02");
        // Without a transfer the field VALOR itself changes its type. With one a new field is made
        // beside it, which either names VALOR as its old field or gets a formula, and from here on
        // campo is the field whose new type is set and whose value is read.
        if (!traspaso.isEmpty()) {
            campo = PonCampo(s->clientes, {"NUEVO", tcNumerico, 4});
            campo->SetMarca("nuevo");
            ZCMapObjeto* suyo = s->clientes->NewObjeto(moTraspasoCampo);
            PonPropiedad(suyo, TraspasoCampo_CampoNuevo, Id("NUEVO"));
            if (traspaso == "#")
                PonPropiedad(suyo, TraspasoCampo_CampoViejo, QString("VALOR"));
            else
                PonPropiedad(suyo, TraspasoCampo_Formula, ZCFormula(traspaso));
        }
        PonPropiedad(campo, Campo_Tipo, qint8(ahora));
        PonPropiedad(campo, Campo_Longitud, quint16(ahora == tcAlfaLatin1 ? 20 : ahora == tcFecha ? 3 : 4));
        PonPropiedad(campo, Campo_Decimales, quint8(ahora == tcNumerico ? 2 : 0));
        campo->SetModified();
        QVERIFY(Guarda());
        RespuestaInstalacion respuesta;
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QTEST(Textos(respuesta.cambios).join('\n'), "dice");
        QVERIFY(Instala());
        QTEST(Lee(1, campo->GetIdentificador().GetID().constData()), "queda");
    }

    /// Discounts were typed, then twice the balance, and are typed again from now on: Ana has 5, and Carla's balance is
    /// 0.
    void loEscritoVuelveEnteroONada_data()
    {
        QTest::addColumn<QString>("escrito"); // by Ana
        QTest::addColumn<QString>("responde");
        QTest::addColumn<QString>("queda");
        // Answering yes brings back what was typed, in all records: Ana's 5, and 0 for Berta, who
        // had typed nothing.
        QTest::newRow("yes") << "5"
                             << "s"
                             << "5.00 0.00 0.00";
        // Answering no keeps what was computed, also in all records: 12.5 x 2 = 25 for Ana and
        // 42.5 x 2 = 85 for Berta. A mixture of typed and computed discounts must not come out of
        // either answer.
        QTest::newRow("no") << "5"
                            << "n"
                            << "25.00 85.00 0.00";
        QTest::newRow("nobody to ask") << "5"
                                       << ""
                                       << "5.00 0.00 0.00";
        // Nothing was typed, or zeros alone, as in the next row, so there is no question to ask.
        // The computed values stay although the answer is set to no.
        QTest::newRow("nobody had typed anything") << ""
                                                   << "n"
                                                   << "25.00 85.00 0.00";
        QTest::newRow("...but zeros") << "0"
                                      << "n"
                                      << "25.00 85.00 0.00";
    }
    void loEscritoVuelveEnteroONada()
    {
        QFETCH(QString, escrito);
        QFETCH(QString, responde);
        const auto descuento = [this](const char* id, EMITipoCampo tipo) {
            ZCMapObjeto* campo = s->clientes->GetObjeto(moCampo, Id(id));
            PonPropiedad(campo, Campo_Tipo, qint8(tipo));
            PonPropiedad(campo, Campo_Longitud, quint16(tipo == tcNumerico ? 6 : 0));
            campo->SetModified();
        };
        const auto hay = [this] { return QStringList{Lee(1, "REBAJA"), Lee(2, "REBAJA"), Lee(3, "REBAJA")}.join(' '); };
        PonCampo(s->clientes, {"DESCUENTO", tcNumerico, 6, 2, true, "#SALDO*2"})->SetMarca("md");
        QVERIFY(Instala());
        Cambia(3, "SALDO", "0");
        if (!escrito.isEmpty())
            Cambia(1, "DESCUENTO", escrito);
        descuento("DESCUENTO", tcFormulaNumerica);
        // The field changes its name and its nature in the same version. The mark carries the
        // typed 5 across both, hidden until the field is typed again.
        Renombra(s->clientes, moCampo, "DESCUENTO", "REBAJA", "md");
        QVERIFY(Instala());
        QCOMPARE(hay(), QString("25.00 85.00 0.00"));

        descuento("REBAJA", tcNumerico);
        QVERIFY(Guarda());
        // The question shows Berta's loss, from 85 to 0, and counts her and Ana. The other text is
        // what the user is told afterwards if he said no: then the typed values are what has gone.
        const QString pregunta = "CLIENTES, REBAJA, donde «85,00» sería «0,00»: 2 registros",
                      pierde = "CLIENTES, REBAJA, lo que se había escrito, como «5,00»: 2 registros";
        CambiosInstalacion leidos;
        InstalacionConsultada instalacion(url, desarrollo, "ventas");
        // If there is no answer in the data, the callback stays unset and the installation goes
        // ahead by itself. Otherwise the callback keeps a copy of what was asked, to compare it
        // later, and gives all changes the same answer.
        if (!responde.isEmpty())
            instalacion.m_pregunta = [&](CambiosInstalacion& cambios, bool&) {
                leidos = cambios;
                for (ZCCambioInstalacion& cambio : cambios)
                    cambio.aceptado = responde == "s";
                return true;
            };
        QCOMPARE(instalacion.Instala(), OK);
        QTEST(hay(), "queda");
        const bool habia = escrito == "5";
        QCOMPARE(Textos(leidos), habia && !responde.isEmpty() ? QStringList{pregunta} : QStringList());
        // What is reported as removed depends on who decided. After a yes there is nothing to
        // report, after a no it is the typed values, and with nobody to ask it is the very line
        // that would have been the question.
        QCOMPARE(instalacion.GetQuitado(), !habia || responde == "s" ? QStringList()
                                           : responde == "n"         ? QStringList{pierde}
                                                                     : QStringList{pregunta});
        QVERIFY(instalacion.GetRenombrados().isEmpty());
        // Later versions leave it alone.
        PonCampo(s->clientes, {"MAS", tcNumerico, 2});
        QVERIFY(Instala());
        QTEST(hay(), "queda");
    }

    /// The formula gave nothing to Ana, who had typed "Anita". What she had in a number is one record, and no zeros.
    void loEscritoSePreguntaDondeNoHabiaNada()
    {
        ZCMapObjeto* alias =
            PonCampo(s->clientes, {"ALIAS", tcAlfaLatin1, 20, 0, false, "if(#NAME=\"Ana\",\"\",#NAME)"});
        ZCMapObjeto* puntos = PonCampo(s->clientes, {"PUNTOS", tcNumerico, 4, 0, false, "7"});
        const auto campo = [](ZCMapObjeto* campo, EMITipoCampo tipo, int longitud) {
            PonPropiedad(campo, Campo_Tipo, qint8(tipo));
            PonPropiedad(campo, Campo_Longitud, quint16(longitud));
            campo->SetModified();
        };
        const auto dice = [this] {
            RespuestaInstalacion respuesta;
            return Guarda() && Prepara(false, {}, respuesta) == OK ? Textos(respuesta.cambios) : QStringList("failed");
        };
        QVERIFY(Instala());
        // Ana's two values are hidden when both fields become computed below: the formula gives
        // her an empty alias where she had "Anita", and 7 points instead of her 5.
        CambiaDe(s->clientes, 1, {{"ALIAS", "Anita"}, {"PUNTOS", "5"}});
        campo(alias, tcFormulaAlfabetica, 0);
        campo(puntos, tcFormulaNumerica, 0);
        QVERIFY(Instala());
        campo(alias, tcAlfaLatin1, 20);
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("PUNTOS")));
        QCOMPARE(dice(), QStringList{"CLIENTES, ALIAS, donde no había nada y habría «Anita»: 1 registro"});
        QVERIFY(Instala());
        // The points come back in a new field with another mark, so they are offered. Only Ana's 5
        // counts as contents; the zeros of the other two are nothing to bring back, hence 1
        // record.
        PonCampo(s->clientes, {"PUNTOS", tcNumerico, 4})->SetMarca("otra");
        QCOMPARE(dice(), QStringList{"CLIENTES: PUNTOS vuelve a tener lo que tenía (1 registro)"});
    }

    /// Once: afterwards the new field is people's own.
    void unCampoNuevoEmpiezaConLoQueDiceSuTraspaso()
    {
        // A transfer names the new field and either an old field or a formula; the tests leave the
        // other one empty.
        const auto traspasa = [this](const char* nuevo, const char* viejo, const char* formula) {
            ZCMapObjeto* traspaso = s->clientes->NewObjeto(moTraspasoCampo);
            PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id(nuevo));
            PonPropiedad(traspaso, TraspasoCampo_CampoViejo, QString(viejo));
            PonPropiedad(traspaso, TraspasoCampo_Formula, ZCFormula(QString(formula)));
        };
        PonCampo(s->clientes, {"ALIAS", tcAlfaLatin1, 20})->SetMarca("mi");
        QVERIFY(Instala());
        Cambia(2, "ALIAS", "Bertita");
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("ALIAS")));
        PonCampo(s->clientes, {"SALUDO", tcAlfaLatin1, 20})->SetMarca("ms");
        PonCampo(s->clientes, {"MOTE", tcAlfaLatin1, 20})->SetMarca("mo");
        // The old field is written in small letters and found all the same. As it was removed in
        // this version, the change reads like a new name for it, and one record has something to
        // carry over.
        traspasa("MOTE", "alias", "");
        traspasa("SALUDO", "", "\"Hola, \"+#NAME");
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList{"CLIENTES: ALIAS es ahora MOTE (1 registro)"});
        QCOMPARE(Prepara(true, QList(respuesta.cambios), respuesta), OK);
        QVERIFY(respuesta.instalada);
        QCOMPARE(Lee(2, "MOTE"), QString("Bertita"));
        QCOMPARE(Lee(2, "SALUDO"), QString("Hola, Berta"));
        // A transfer fills a field once. The text that was emptied by hand must not be filled
        // again by the next version, which still contains the transfer.
        Cambia(2, "SALUDO", "");
        PonCampo(s->clientes, {"MAS", tcNumerico, 2});
        QVERIFY(Instala());
        QCOMPARE(Lee(2, "SALUDO"), QString());
        // What comes back is theirs, too.
        Cambia(1, "SALUDO", "Querida Ana");
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("SALUDO")));
        QVERIFY(Instala());
        // This customer is created while the field does not exist. When it returns, Ana gets her
        // own text, Berta the emptiness that she chose, and he is the one for whom the transfer
        // still has to do its work.
        ZCRegistro otro = s->Cliente("Otto");
        QVERIFY(Escribe(otro));
        PonCampo(s->clientes, {"SALUDO", tcAlfaLatin1, 20})->SetMarca("ms");
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "SALUDO"), QString("Querida Ana"));
        QCOMPARE(Lee(2, "SALUDO"), QString());
        QCOMPARE(Lee(otro.GetDir(), "SALUDO"), QString("Hola, Otto")); // who has never had one
    }

    /// In the next version orders have a new field, and customers another name for theirs.
    void unTraspasoDiceDeDondeVieneTodo_data()
    {
        QTest::addColumn<QString>("talla"); // what it is called from now on; nothing when it goes
        QTest::addColumn<QString>("nuevo");
        QTest::addColumn<QString>("viejo");
        QTest::addColumn<QString>("formula");
        QTest::addColumn<QStringList>("dice");
        QTest::addColumn<QString>("queda");
        const auto fila = [](const char* caso, const char* talla, const char* nuevo, const char* viejo,
                             const char* formula, const char* dice, const char* queda) {
            QTest::newRow(caso) << QString(talla) << QString(nuevo) << QString(viejo) << QString(formula)
                                << (*dice ? QStringList{dice} : QStringList()) << QString(queda);
        };
        // The field with "12" is called ANTES from now on, and a new one takes its old name. The
        // formula uses the names of the new version for the contents of the installed one, so
        // TALLA becomes 12 x 2 = 24.
        fila("the name of what it follows", "ANTES", "TALLA", "", "#ANTES*2", "", "24");
        fila("what goes", "", "NUMERO", "", "#TALLA*2", "PEDIDOS, TALLA: 2 registros", "24");
        // The old field is named with other capitals and a blank at the end, and has to be found.
        // "12" is read as a number, and "doce" in the second order gives 0, which is reported.
        fila("a text becomes a number", "", "NUMERO", "Talla ", "",
             "PEDIDOS, NUMERO, donde «doce» sería «0»: 1 registro", "12");
        fila("a link becomes a number", "TALLA", "NUMERO", "CLIENTE", "",
             "PEDIDOS, NUMERO, donde «Berta» sería «2»: 2 registros", "2");
        // The formula goes through the link to the customer's name, by the name which that field
        // gets in this same version. Berta's order gives 7.
        fila("behind a link", "TALLA", "NUMERO", "", "if(#CLIENTE.NOMBRE=\"Berta\",7,8)", "", "7");
        fila("misspelt", "TALLA", "NUMERO", "tala", "",
             "PEDIDOS, NUMERO, que quedaría vacío: su \"Traspaso de campo\" no puede leer tala en lo instalado: 2 "
             "registros",
             "0");
        fila("nothing said", "TALLA", "NUMERO", "", "", "", "0");
        // The formula reads the field that it is meant to fill. That one is not installed yet, so
        // there is nothing to begin with, and the message says so for both orders, just as for a
        // misspelt name.
        fila("new as well", "TALLA", "NUMERO", "", "#NUMERO+1",
             "PEDIDOS, NUMERO, que quedaría vacío: su \"Traspaso de campo\" no puede leer NUMERO en lo instalado: 2 "
             "registros",
             "0");
    }
    void unTraspasoDiceDeDondeVieneTodo()
    {
        QFETCH(QString, talla);
        QFETCH(QString, nuevo);
        QFETCH(QString, viejo);
        QFETCH(QString, formula);
        PonCampo(s->pedidos, {"TALLA", tcAlfaLatin1, 20});
        QVERIFY(Instala());
        ZCRegistro otro = s->Pedido("P2", "000001", 5);
        QVERIFY(Escribe(otro));
        CambiaDe(s->pedidos, 1, {{"TALLA", "12"}});
        CambiaDe(s->pedidos, 2, {{"TALLA", "doce"}});
        Renombra(s->clientes, moCampo, "NAME", "NOMBRE", "NAME");
        // The three ways of the data: the old field goes, gets another name with its mark, or
        // stays as it is.
        if (talla.isEmpty())
            QVERIFY(s->pedidos->DeleteObjeto(moCampo, Id("TALLA")));
        else if (talla != "TALLA")
            Renombra(s->pedidos, moCampo, "TALLA", talla.toLatin1().constData(), "TALLA");
        PonCampo(s->pedidos, {nuevo.toLatin1().constData(), tcNumerico, 6})->SetMarca("nuevo");
        ZCMapObjeto* traspaso = s->pedidos->NewObjeto(moTraspasoCampo);
        PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id(nuevo.toLatin1().constData()));
        PonPropiedad(traspaso, TraspasoCampo_CampoViejo, viejo);
        PonPropiedad(traspaso, TraspasoCampo_Formula, ZCFormula(formula));
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QTEST(Textos(respuesta.cambios), "dice");
        QCOMPARE(Prepara(true, QList(respuesta.cambios), respuesta), OK);
        QVERIFY(respuesta.instalada);
        QTEST(LeeDe(s->pedidos, 1, nuevo.toLatin1().constData()), "queda");
    }

    /// An order named another one, and names its customer from now on.
    void unEnlaceAOtraTablaEmpiezaConLoQueDiceSuTraspaso()
    {
        PonEnlace(s->pedidos, "DE", s->pedidos);
        QVERIFY(Instala());
        CambiaDe(s->pedidos, 1, {{"DE", "P1"}});
        // The field keeps its name and leads to another table. The formula #DE.CLIENTE has to be
        // read with the link as it was, from the order P1 to its customer 000002, and that code is
        // what the link to the customers begins with.
        PonPropiedad(s->pedidos->GetObjeto(moCampo, Id("DE")), Campo_TablaEnlazada, s->clientes->GetFullID());
        ZCMapObjeto* traspaso = s->pedidos->NewObjeto(moTraspasoCampo);
        PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id("DE"));
        PonPropiedad(traspaso, TraspasoCampo_Formula, ZCFormula(QStringLiteral("#DE.CLIENTE")));
        QVERIFY(Instala());
        QCOMPARE(LeeDe(s->pedidos, 1, "DE"), QString("000002"));
    }

    void unEnlaceConOtroNombreNoRepiteSuTraspaso_data()
    {
        QTest::addColumn<QString>("leia"); // in the version before
        QTest::addColumn<QString>("formula");
        QTest::newRow("the same") << "DE"
                                  << "if(#A=\"P1\",\"000002\",\"000001\")";
        // Blanks and capital letters differ, but it says the same. A comparison of the plain texts
        // would take it for a new transfer and apply it again.
        QTest::newRow("written in another way") << "DE"
                                                << "if( #a = \"P1\", \"000002\", \"000001\" )";
        QTest::newRow("it has got the name of what it began with") << "A"
                                                                   << "if(#A=\"P1\",\"000002\",\"000001\")";
    }
    void unEnlaceConOtroNombreNoRepiteSuTraspaso()
    {
        QFETCH(QString, leia);
        QFETCH(QString, formula);
        PonEnlace(s->pedidos, "DE", s->pedidos)->SetMarca("enlace");
        ZCMapObjeto* traspaso = s->pedidos->NewObjeto(moTraspasoCampo);
        PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id("DE"));
        PonPropiedad(traspaso, TraspasoCampo_Formula,
                     ZCFormula(QStringLiteral("if(#%1=\"P1\",\"000002\",\"000001\")").arg(leia)));
        QVERIFY(Instala());
        // The link holds P1, for which the formula would give 000002. The transfer was already in
        // the version before, so turning the link must not run it now, and the field has to be
        // empty at the end.
        CambiaDe(s->pedidos, 1, {{"DE", "P1"}});
        Renombra(s->pedidos, moCampo, "DE", "A", "enlace");
        PonPropiedad(s->pedidos->GetObjeto(moCampo, Id("A")), Campo_TablaEnlazada, s->clientes->GetFullID());
        PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id("A"));
        PonPropiedad(traspaso, TraspasoCampo_Formula, ZCFormula(formula));
        QVERIFY(Instala());
        QCOMPARE(LeeDe(s->pedidos, 1, "A"), QString());
    }

    /// For a field that is not what it was, and in the version that says it first. Ana has a balance of 12.50, and was
    /// born on 15 January.
    void unTraspasoValeUnaVezParaLoQueEsOtro_data()
    {
        QTest::addColumn<CampoDeVersion>("antes");
        QTest::addColumn<QString>("escrito"); // by Ana
        QTest::addColumn<bool>("falto");      // for a version
        QTest::addColumn<CampoDeVersion>("ahora");
        QTest::addColumn<QString>("dice");
        QTest::addColumn<QString>("queda");
        const auto fila = [](const char* caso, const CampoDeVersion& antes, const char* escrito,
                             const CampoDeVersion& ahora, const char* dice, const char* queda, bool falto = false) {
            QTest::newRow(caso) << antes << QString(escrito) << falto << ahora << QString(dice) << QString(queda);
        };
        const char* const sigue = "CLIENTES, CAMPO, que sigue como está: su «Traspaso de campo» vale en la versión que "
                                  "estrena el campo";
        const CampoDeVersion precio{tcNumerico, 6, 2}, texto{tcAlfaLatin1, 20}, hora{tcHora, 3};
        const auto con = [](CampoDeVersion campo, const char* traspaso, const char* lleva = "") {
            campo.traspaso = traspaso;
            campo.lleva = lleva;
            return campo;
        };
        // A computed field becomes a typed one, and its transfer decides with what it starts: 12.5
        // x 3 = 37.50 instead of the 25.00 that was shown. People would see the difference, so it
        // is reported.
        fila("it was computed", {tcFormulaNumerica, 0, 2, "#SALDO*2"}, "", con(precio, "#SALDO*3"),
             "CLIENTES, CAMPO, donde «25,00» sería «37,50»: 3 registros", "37.50");
        fila("a text becomes a list", texto, "Peñíscola",
             con({tcAlfa40, 2}, "if(#CAMPO=\"Peñíscola\",\"1\",\"2\")", "DESTINOS"),
             "CLIENTES, CAMPO, donde no había nada y habría «Otros»: 2 registros", "1");
        // The same town has code 2 in one list and 1 in the other, and the formula translates it.
        // The message compares the names that people read and not the codes.
        fila("one list becomes another", con({tcAlfa40, 2}, "", "DESTINOS"), "2",
             con({tcAlfa40, 2}, "if(#CAMPO=\"2\",\"1\",\"\")", "OTROS"),
             "CLIENTES, CAMPO, donde «Otros» sería «El resto»: 1 registro", "1");
        fila("an hour becomes a moment", hora, "10:05",
             con({tcTiempo, 4}, "if(#CAMPO:isEmpty(),\"\",dateTime(#DIA,#CAMPO))"),
             "CLIENTES, CAMPO, donde «10:05» sería «15/1/2026 10:05»: 1 registro", "2026-01-15T10:05:00");
        // 10 hours x 60 + 5 = 605 minutes. Without the transfer the hour would be read in seconds,
        // so the formula is what makes the number useful.
        fila("...or a number of minutes", hora, "10:05", con({tcNumerico, 4}, "hour(#CAMPO)*60+minute(#CAMPO)"),
             "CLIENTES, CAMPO, donde «10:05» sería «605»: 1 registro", "605");
        fila("a number becomes the text of another field", precio, "7", con(texto, "=name"),
             "CLIENTES, CAMPO, donde «7,00» sería «Ana»: 3 registros", "Ana");
        fila("a link leads elsewhere", con({tcAlfa40, 4}, "", "PEDIDOS"), "P1",
             con({tcAlfa40, 4}, "#CAMPO.CLIENTE", "CLIENTES"),
             "CLIENTES, CAMPO, que ahora lleva a otra tabla: 1 registro", "000002");
        // The field was missing for a version and returns with its own 7, so the transfer has
        // nothing to do. In the next row the version before had the same transfer, which is used
        // up.
        fila("it comes back", con(precio, "#SALDO*2"), "7", con(precio, "#SALDO*3"), "", "7.00", true);
        fila("the next version", con(precio, "#SALDO*2"), "7", con(precio, "#SALDO*2"), "", "7.00");
        // A formula that is corrected later does not change what the first one has filled in: 12.5
        // x 1.1 = 13.75 stays. Since the maker may expect 12.5 x 1.21, the message tells him that
        // a transfer counts in the version that brings the field.
        fila("a correction", con(precio, "#SALDO*1.1"), "", con(precio, "#SALDO*1.21"), sigue, "13.75");
        fila("an afterthought", precio, "7", con(precio, "#SALDO*1.21"), sigue, "7.00");
        fila("its own name", precio, "7", con(precio, "=campo"), "", "7.00");
    }
    void unTraspasoValeUnaVezParaLoQueEsOtro()
    {
        QFETCH(CampoDeVersion, antes);
        QFETCH(QString, escrito);
        QFETCH(bool, falto);
        QFETCH(CampoDeVersion, ahora);
        // The two lists cross their codes on purpose: in DESTINOS 1 is Peñíscola and 2 is Otros,
        // in OTROS 1 is El resto and 2 is Peñíscola. So a code that was carried over untranslated
        // would show another name.
        for (const auto& [lista, otro] : {std::pair{"DESTINOS", "Otros"}, {"OTROS", "Peñíscola"}}) {
            ZCMapObjeto* destinos = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, lista);
            for (const auto& [codigo, nombre] :
                 {std::pair{"1", QByteArray(lista) == "OTROS" ? "El resto" : "Peñíscola"}, {"2", otro}})
                NuevoObjeto(destinos, moTablaEstaticaItem, codigo)->SetNombres(ZCStringsMapIdiomas(nombre));
        }
        PonCampo(s->clientes, {"DIA", tcFecha, 3});
        QVERIFY(Instala());
        Cambia(1, "DIA", "2026-01-15");
        // Adds a field of its own to each version, so that the table has changed even when CAMPO
        // has not. Returns the changes that were announced, or a text that no row expects if
        // saving, asking or installing fails.
        const auto instala = [this](const char* nuevo) {
            PonCampo(s->clientes, {nuevo, tcNumerico, 2});
            RespuestaInstalacion respuesta;
            if (!Guarda() || Prepara(false, {}, respuesta) != OK)
                return QStringList("failed");
            const QStringList dice = Textos(respuesta.cambios);
            Prepara(true, QList(respuesta.cambios), respuesta);
            return respuesta.instalada ? dice : QStringList("not installed");
        };
        Pon(antes);
        QCOMPARE(instala("UNO"), QStringList());
        if (!escrito.isEmpty())
            Cambia(1, "CAMPO", escrito);
        if (falto) {
            QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("CAMPO")));
            QVERIFY(Instala());
        }
        Pon(ahora);
        QTEST(instala("DOS").join('\n'), "dice");
        QTEST(Lee(1, "CAMPO"), "queda");
        // The third version repeats the field as it is. It must be silent, also after a version
        // that had something to say, and must leave the value alone.
        QCOMPARE(instala("TRES"), QStringList());
        QTEST(Lee(1, "CAMPO"), "queda");
    }

    /// Whatever else a version says of its field, which has still what people have written there, or has it back.
    void unTraspasoNoPisaLoEscrito()
    {
        ZCMapObjeto* destinos = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "DESTINOS");
        for (const char* codigo : {"1", "2"})
            NuevoObjeto(destinos, moTablaEstaticaItem, codigo)->SetNombres(ZCStringsMapIdiomas(codigo));
        // Gives CAMPO a transfer and a link, installs that, and returns what Ana's record has
        // then. The checks below run one after the other on the same field, so each depends on the
        // values left by those before.
        const auto queda = [this](const char* traspaso, const char* lleva) {
            Pon({tcAlfa40, 4, 0, "", traspaso, lleva});
            return Instala() ? Lee(1, "CAMPO") : QString("failed");
        };
        QCOMPARE(queda("", "DESTINOS"), QString());
        Cambia(1, "CAMPO", "2");
        // Another mark makes the field a new one for the server, but Pon finds it by its name and
        // leaves the mark alone. The transfer would give "1", and the "2" that was written has to
        // win.
        s->clientes->GetObjeto(moCampo, Id("CAMPO"))->SetMarca("otra");
        QCOMPARE(queda("\"1\"+\"\"", "DESTINOS"), QString("2")); // the field has been made anew
        Pon({tcFormulaAlfabetica, 0, 0, "#NAME"});
        QVERIFY(Instala());
        QCOMPARE(queda("#NAME", "DESTINOS"), QString("2")); // it was computed for a while
        QCOMPARE(queda("", "CLIENTES"), QString("2"));
        Cambia(1, "CAMPO", "000002");
        // A link to the orders cannot show a customer's code, so it is empty. When the next line
        // turns it back to the customers, the kept 000002 has to come before what the transfer
        // offers.
        QCOMPARE(queda("", "PEDIDOS"), QString());
        QCOMPARE(queda("#NAME", "CLIENTES"), QString("000002")); // it led elsewhere
        // By their code the orders find them.
        ZCMapObjeto* codigo = s->clientes->GetObjeto(moCampo, Id("ID"));
        SetTipoCampo(codigo, tcAlfaLatin1);
        SetLongitudCampo(codigo, 6);
        // Points the existing transfer, #NAME, at the customers' code. If it were applied, "Berta"
        // would take the place of 000002, and the order would lose its customer and the balance
        // its 30.
        PonPropiedad(s->clientes->GetObjetoEn(moTraspasoCampo, 0), TraspasoCampo_CampoNuevo, Id("ID"));
        QVERIFY(Instala());
        QCOMPARE(Lee(2, "ID") + ' ' + Lee(2, "SALDO"), QString("000002 42.50"));
    }

    /// Ana has something there, Berta and Carla nothing. A version makes something else of it, and the one before comes
    /// again; then the next one with another formula.
    void quienVuelveRecuperaLoQueHabia_data()
    {
        QTest::addColumn<CampoDeVersion>("antes");
        QTest::addColumn<QString>("escrito"); // by Ana
        QTest::addColumn<CampoDeVersion>("ahora");
        QTest::addColumn<QString>("daba");
        QTest::addColumn<QString>("otro"); // by Carla
        QTest::addColumn<QString>("vuelve");
        QTest::addColumn<QString>("corregido");
        QTest::addColumn<QString>("queda");
        const auto fila = [](const char* caso, const CampoDeVersion& antes, const char* escrito,
                             const CampoDeVersion& ahora, const char* daba, const char* otro, const char* vuelve,
                             const char* corregido, const char* queda) {
            QTest::newRow(caso) << antes << QString(escrito) << ahora << QString(daba) << QString(otro)
                                << QString(vuelve) << QString(corregido) << QString(queda);
        };
        const CampoDeVersion texto{tcAlfaLatin1, 20}, lista{tcAlfa40, 2, 0, {}, {}, "DESTINOS"};
        const auto con = [](CampoDeVersion campo, const char* traspaso) {
            campo.traspaso = traspaso;
            return campo;
        };
        // The columns follow the three customers. Ana's yes gives 2 and the others 1; Carla then
        // chooses 2, which reads as a yes when the former version returns. The corrected formula
        // starts from those values, "1 0 1", and not from the first ones, which gives "1 2 1".
        fila("a yes or no becomes a list", {tcBooleano, 1}, "1", con(lista, "if(#CAMPO,\"2\",\"1\")"), "2 1 1", "2",
             "1 0 1", "if(#CAMPO,\"1\",\"2\")", "1 2 1");
        fila("a text becomes a list", texto, "Lugo", con(lista, "if(#CAMPO=\"Vigo\",\"2\",\"1\")"), "1 1 1", "2",
             "Lugo  2", "if(#CAMPO=\"Lugo\",\"2\",\"1\")", "2 1 1");
        fila("a town becomes a link to a new table", texto, "Lugo",
             con({tcAlfa40, 2, 0, {}, {}, "PUEBLOS"}, "if(#CAMPO=\"Lugo\",\"1\",\"\")"), "1  ", "3", "Lugo  3",
             "if(#CAMPO=\"Lugo\",\"2\",\"\")", "2  ");
        // 8:30 makes 8 x 60 + 30 = 510 minutes. The way back does not know of minutes: Carla's 60
        // is read as seconds and gives 00:01:00.
        fila("an hour becomes minutes", {tcHora, 3}, "8:30", con({tcNumerico, 4}, "hour(#CAMPO)*60+minute(#CAMPO)"),
             "510 0 0", "60", "08:30:00  00:01:00", "hour(#CAMPO)", "8 0 0");
        fila("a number becomes the text of another field", {tcNumerico, 6, 2}, "7", con(texto, "=name"),
             "Ana Berta Carla", "9", "7.00 0.00 9.00", "\"km \"+#CAMPO", "km 7 km 0 km 9");
        // A computed field is typed for one version. Back in the former one all show the formula
        // again, and Carla's own 9 is hidden. When it is typed once more, Ana and Berta start with
        // the new formula, four times the balance, but Carla gets her 9.00.
        fila("one that is computed is typed for a version", {tcFormulaNumerica, 0, 2, "#SALDO*2"}, "",
             con({tcNumerico, 6, 2}, "#SALDO*3"), "37.50 127.50 37.50", "9", "25.00 85.00 25.00", "#SALDO*4",
             "50.00 170.00 9.00");
    }
    void quienVuelveRecuperaLoQueHabia()
    {
        QFETCH(CampoDeVersion, antes);
        QFETCH(QString, escrito);
        QFETCH(CampoDeVersion, ahora);
        QFETCH(QString, otro);
        QFETCH(QString, corregido);
        ZCMapObjeto* destinos = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "DESTINOS");
        for (const char* codigo : {"1", "2"})
            NuevoObjeto(destinos, moTablaEstaticaItem, codigo)->SetNombres(ZCStringsMapIdiomas(codigo));
        const auto leidos = [this] { return QStringList{Lee(1, "CAMPO"), Lee(2, "CAMPO"), Lee(3, "CAMPO")}.join(' '); };
        Pon(antes);
        QVERIFY(Instala());
        if (!escrito.isEmpty())
            Cambia(1, "CAMPO", escrito);
        const QByteArray deAntes = Imagen();
        const auto pon = [&] {
            // The saved box is older than this table, so going back removes it and it has to be
            // made again, before Pon looks for it as the target of the link.
            if (ahora.lleva == "PUEBLOS") {
                ZCMapObjeto* pueblos = NuevoObjeto(s->GetCajaDatos(), moTabla, "PUEBLOS");
                PonCampo(pueblos, {"ID", tcAlfa40, 2});
                PonIndice(pueblos, "ID", tiClaveUnica, {"ID"});
            }
            Pon(ahora);
        };
        pon();
        QVERIFY(Instala());
        QTEST(leidos(), "daba");
        Cambia(3, "CAMPO", otro);
        // Returns the definitions, not the records: what Carla has written meanwhile is still on
        // the server and must be read into the former type.
        Repon(deAntes);
        QVERIFY(Instala());
        QTEST(leidos(), "vuelve");
        ahora.traspaso = corregido;
        pon();
        QVERIFY(Instala());
        QTEST(leidos(), "queda");
    }

    /// Ana's price is her own, the others are what its transfer has said.
    void loTecleadoNoEmpiezaOtraVez()
    {
        const auto precios = [this](const CampoDeVersion& forma) {
            Pon(forma);
            return Instala() ? QStringList{Lee(1, "CAMPO"), Lee(2, "CAMPO")}.join(' ') : QString("failed");
        };
        // 12.5 x 1.1 = 13.75 for Ana and 42.5 x 1.1 = 46.75 for Berta. The next lines make the two
        // prices differ in origin: Ana's is typed over, Berta's stays as the transfer gave it
        // while her balance changes.
        const CampoDeVersion precio{tcNumerico, 6, 2, {}, "#SALDO*1.1"};
        const QByteArray sinPrecio = Imagen();
        QCOMPARE(precios(precio), QString("13.75 46.75"));
        Cambia(1, "CAMPO", "9.25");
        Cambia(2, "SALDO", "50");
        QCOMPARE(precios({tcAlfaLatin1, 20}), QString("9.25 46.75"));
        // The price was a text for a version and is a number again. It must keep 46.75; starting
        // anew from the balance of 50 would give 55.00.
        QCOMPARE(precios(precio), QString("9.25 46.75"));
        Repon(sinPrecio);
        QVERIFY(Instala());
        // After a version without the field a corrected transfer arrives. What the old one had
        // filled in is replaced, 50 x 2 = 100, but Ana's typed 9.25 stays. So the server has to
        // know which values come from a person and which from a transfer.
        QCOMPARE(precios({tcNumerico, 6, 2, {}, "#SALDO*2"}), QString("9.25 100.00")); // it was wrong
    }

    /// In each version the field is something else, and Ana has written what is left there.
    void cadaVersionEmpiezaComoDice_data()
    {
        QTest::addColumn<QVector<CampoDeVersion>>("versiones");
        QTest::addColumn<QString>("escrito"); // in the first one
        QTest::addColumn<QString>("queda");
        const CampoDeVersion aPedidos{tcAlfa40, 4, 0, {}, {}, "PEDIDOS"}, aClientes{tcAlfa40, 4, 0, {}, {}, "CLIENTES"},
            texto{tcAlfaLatin1, 20};
        const auto con = [](CampoDeVersion campo, const char* traspaso) {
            campo.traspaso = traspaso;
            return campo;
        };
        QTest::newRow("a link that nobody had used")
            << QVector<CampoDeVersion>{aPedidos, aClientes, con(aPedidos, "\"P1\"")} << QString() << QString("P1");
        // The same link appears twice with a version between, and its transfer first says 000003
        // and then 000002. Nobody has written the first answer, so the corrected one has to
        // replace it.
        QTest::newRow("a link whose formula was wrong")
            << QVector<CampoDeVersion>{aPedidos, con(aClientes, "\"000003\""), aPedidos, con(aClientes, "\"000002\"")}
            << QString("P1") << QString("000002");
        // P1 is the code of an order. It passes through a type that cannot hold it and must not
        // reappear as the code of a customer.
        QTest::newRow("a code that was of another table")
            << QVector<CampoDeVersion>{aPedidos, {tcTiempo, 4}, aClientes} << QString("P1") << QString();
        // "Lugo" was typed in the first version. Two transfers follow that would say something
        // else, and the last field is a text of another type, in which the typed word has to
        // return.
        QTest::newRow("a text in another alphabet")
            << QVector<CampoDeVersion>{con(texto, "\"Vigo\""), con({tcAlfa40, 2, 0, {}, {}, "DESTINOS"}, "\"1\""),
                                       con({tcAlfaUtf16, 40}, "\"Vigo\"")}
            << QString("Lugo") << QString("Lugo");
        // The formula reads a field that does not exist, so the transfer gives nothing. The list
        // has an item 0, and an untouched no must not be taken for a choice of that item.
        QTest::newRow("what cannot be read into a list with a 0")
            << QVector<CampoDeVersion>{{tcBooleano, 1}, con({tcAlfa40, 2, 0, {}, {}, "DESTINOS"}, "#NADA")} << QString()
            << QString();
    }
    void cadaVersionEmpiezaComoDice()
    {
        QFETCH(QVector<CampoDeVersion>, versiones);
        QFETCH(QString, escrito);
        ZCMapObjeto* destinos = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "DESTINOS");
        for (const char* codigo : {"0", "1"})
            NuevoObjeto(destinos, moTablaEstaticaItem, codigo)->SetNombres(ZCStringsMapIdiomas(codigo));
        for (const CampoDeVersion& version : versiones) {
            Pon(version);
            QVERIFY(Instala());
            // The value is written after the first version alone, since the text is cleared at the
            // end of that turn.
            if (!escrito.isEmpty())
                Cambia(1, "CAMPO", escrito);
            escrito.clear();
        }
        QTEST(Lee(1, "CAMPO"), "queda");
    }

    /// 15.75 in a field for whole numbers: nobody has said anything of decimals.
    void losCentimosQueSePierdenSeDicen()
    {
        Cambia(1, "SALDO", "12.5");
        // Returns the messages and the value in one text, with a bar between them, so that one
        // comparison covers what was announced and what came of it.
        const auto precio = [this](int decimales) {
            Pon({tcNumerico, 6, decimales, "", "#SALDO*1.26"});
            RespuestaInstalacion respuesta;
            if (!Guarda() || Prepara(false, {}, respuesta) != OK)
                return QString("failed");
            const QString dice = Textos(respuesta.cambios).join('\n');
            Prepara(true, QList(respuesta.cambios), respuesta);
            return dice + '|' + Lee(1, "CAMPO");
        };
        QCOMPARE(precio(0), QString("CLIENTES, CAMPO, donde «15,75» sería «16»: 3 registros|16"));
        PonCampo(s->clientes, {"MAS", tcNumerico, 2});
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "CAMPO"), QString("16"));
        // 12.5 x 1.26 = 15.75, which a field without decimals holds as 16. The 16 was never typed
        // by anybody, so when the decimals are there the full 15.75 has to appear, without a
        // message.
        QCOMPARE(precio(2), QString("|15.75"));
    }

    /// Deposits were typed, and are a fifth of a new field from now on.
    void loQueSePasaACalcularNoVaAOtroCampo()
    {
        ZCMapObjeto* fianza = PonCampo(s->clientes, {"FIANZA", tcNumerico, 6, 2});
        QVERIFY(Instala());
        Cambia(1, "FIANZA", "600");
        const QByteArray antes = Imagen();
        const auto calcula = [](ZCMapObjeto* campo, const char* formula) {
            PonPropiedad(campo, Campo_Tipo, qint8(tcFormulaNumerica));
            PonPropiedad(campo, Campo_Longitud, quint16(0));
            PonPropiedad(campo, Campo_Formula, ZCFormula(formula));
            campo->SetModified();
        };
        PonCampo(s->clientes, {"VALOR", tcNumerico, 6, 2})->SetMarca("nuevo");
        calcula(fianza, "#VALOR/5");
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList{"CLIENTES: FIANZA es ahora VALOR (1 registro)"});
        // The proposal goes back just as it came, and the 600 that were typed as deposits do not
        // end up in VALOR. That one begins with 0.00, so the deposits are computed from nothing
        // until somebody fills it in.
        QCOMPARE(Prepara(true, QList(respuesta.cambios), respuesta), OK);
        QVERIFY(respuesta.instalada);
        QCOMPARE(Lee(1, "VALOR"), QString("0.00"));
        // Unless that has got its name; and whoever goes back finds them there, and not what was computed.
        Repon(antes);
        QVERIFY(Instala());
        // Here the new typed field takes the name FIANZA, and the old one is computed from it
        // under the name PLAZO. The 600 goes to the field with the known name, where it gets three
        // decimals, and 600 / 5 = 120.00 is what the other one shows.
        Renombra(s->clientes, moCampo, "FIANZA", "PLAZO", "FIANZA");
        calcula(s->clientes->GetObjeto(moCampo, Id("PLAZO")), "#FIANZA/5");
        PonCampo(s->clientes, {"FIANZA", tcNumerico, 8, 3})->SetMarca("otra");
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "FIANZA") + ' ' + Lee(1, "PLAZO"), QString("600.000 120.00"));
        Cambia(2, "FIANZA", "50");
        // On the way back the field with the mark FIANZA has its name again. It must show the
        // typed values, including the 50 that were written in the other field meanwhile, and not
        // the 120.00 that it showed when it was computed.
        Repon(antes);
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "FIANZA") + ' ' + Lee(2, "FIANZA"), QString("600.00 50.00"));
    }

    /// Nothing of the new version is there then.
    void unaSumaQueNoCabeNoSeInstala()
    {
        // The order would add 30 x 1000000000000 to the balance, for which a number of length 6
        // with two decimals has no room. The change blocks the version and names the customer and
        // the way out, and the balance stays at 42.50.
        SetFormulaValorComponenteActualizacion(s->pedidos->GetObjeto(moActualizacion, Id("ACTUALIZA"))
                                                   ->GetObjeto(moComponenteActualizacion, Id("COMPACT")),
                                               ZCFormula(QString("#IMPORTE*1000000000000")));
        QVERIFY(Guarda());
        RespuestaInstalacion respuesta;
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios),
                 QStringList{"CLIENTES, SALDO, que no tiene sitio para lo que suman las fichas, como en 000002 Berta "
                             "(dé más longitud a ese campo): 1 registro"});
        QVERIFY(respuesta.cambios.first().Impide());
        QCOMPARE(Lee(2, "SALDO"), QString("42.50"));
    }

    /// Berta answers to Carla, and she to Berta: who adds up all that is below them never ends.
    void unAnilloNoSeSuma()
    {
        PonEnlace(s->clientes, "JEFE", s->clientes);
        QVERIFY(Instala());
        // Ana answers to Berta, Berta to Carla and Carla to Berta. The ring consists of the
        // records 2 and 3; Ana hangs from it without being part of it, so the message names Berta
        // and counts one.
        const char* const jefes[] = {"000002", "000003", "000002"};
        for (zdir n = 1; n <= 3; ++n)
            Cambia(n, "JEFE", jefes[n - 1]);
        PonCampo(s->clientes, {"EQUIPO", tcNumerico, 6, 2});
        ZCMapObjeto* actualizacion = s->clientes->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, Id("JEFE"));
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        SetIDCampoComponenteActualizacion(componente, Id("EQUIPO"));
        // Each one passes up the own balance plus the team's sum, so in a ring the sum would feed
        // itself. The server has to notice this before it adds up anything, and block the version.
        SetFormulaValorComponenteActualizacion(componente, ZCFormula("#SALDO+#EQUIPO"));
        QVERIFY(Guarda());
        RespuestaInstalacion respuesta;
        QCOMPARE(Prepara(true, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios),
                 QStringList{"CLIENTES, donde 000002 Berta se suma a sí misma a través de otras fichas (cambie antes a "
                             "cuál enlaza una de ellas): 1 registro"});
        QVERIFY(respuesta.cambios.first().Impide());
    }

    // A table goes from the box of one solution to the box of another that the first one uses. Its
    // records have to go with it, the orders that stay behind must find their customers there, and
    // the installation has to follow the right order.
    void unaTablaSeMudaAOtraSolucion()
    {
        ZCMapCajaDatos* comun = GetEstibador()->NewCajaDatos();
        comun->SetNombre("Comun");
        // Raises the build number, writes the box into bytes and stores it on the server. The
        // solution itself is created in the first call alone, so nueva must be true just once.
        const auto guarda = [&](bool nueva) {
            comun->SetBuild(comun->GetBuild() + 1, QDateTime::currentDateTime());
            QByteArray datos;
            QDataStream flujo(&datos, QIODevice::WriteOnly);
            comun->SaveBinary(flujo);
            ZCSitio sitio;
            sitio.nombre = "comunes";
            return (!nueva || RemotoDevSitiosCrear(url, desarrollo, sitio, sitio) == OK) &&
                   RemotoDevCajaGuardar(url, desarrollo, "comunes", comun->GetIdentificador(), false, datos) == OK;
        };
        QVERIFY(guarda(true));
        QVERIFY(InstalaDe("comunes"));
        QVERIFY(s->GetCajaDatos()->AddCajaHeredada(comun));
        QVERIFY(Instala());

        AseguraMarcas(*s->GetCajaDatos());
        s->clientes->SetMarca("CLIENTES"); // as in a box that was stored long ago
        // The customers' table belongs to the other box from here on, and the pointer has to be
        // replaced by the one that comes back. Both boxes have changed, so both are saved before
        // anything is installed.
        s->clientes = GetEstibador()->MoverMapObjeto(s->clientes, comun);
        QVERIFY(s->clientes);
        QVERIFY(guarda(false) && Guarda());
        // Its old home has it still.
        RespuestaInstalacion respuesta;
        // The server still has the records in the first solution. It refuses the new home until
        // the old one has given up the table, and says which solution has to be installed first;
        // the order of the two installations below follows from that.
        QCOMPARE(RemotoAdminPreparaInstalacion(url, desarrollo, "comunes", false, true, {}, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), QStringList{"CLIENTES viene de la solución ventas. Instale antes esa."});
        QVERIFY(!InstalaDe("comunes"));
        QVERIFY(InstalaDe("ventas"));
        QVERIFY(InstalaDe("comunes"));
        const quint32 deVentas = instancia;
        // Lee goes to the instance in this member. The customers are now in the one of the other
        // solution, whose number InstalaDe has noted, while the orders remain in the former one.
        instancia = otraInstancia;
        QCOMPARE(Lee(2, "NAME"), QString("Berta"));
        instancia = deVentas;
        QCOMPARE(LeeDe(s->pedidos, 1, "CLIENTE"), QString("000002"));
        // Orders go on adding to the balance there.
        SetFormulaValorComponenteActualizacion(s->pedidos->GetObjeto(moActualizacion, Id("ACTUALIZA"))
                                                   ->GetObjeto(moComponenteActualizacion, Id("COMPACT")),
                                               ZCFormula(QString("#IMPORTE*2")));
        QVERIFY(Instala());
        instancia = otraInstancia;
        // The update goes across the two solutions: the written 12.50 plus twice the order of 30
        // makes 72.50.
        QCOMPARE(Lee(2, "SALDO"), QString("72.50"));
    }

    /// ...or to a project that comes with this version, after others have been removed.
    void unaTablaSeMudaAUnProyectoNuevo()
    {
        const auto guarda = [&](const QString& solucion, ZCMapCaja* nuevo) {
            QByteArray datos;
            QDataStream flujo(&datos, QIODevice::WriteOnly);
            nuevo->SaveBinary(flujo);
            return RemotoDevCajaGuardar(url, desarrollo, solucion, nuevo->GetIdentificador(), true, datos) == OK;
        };
        // A solution is installed and its data removed again, so there has been an instance before
        // the one that the move is going to need. The new box must not be confused with it.
        ZCSitio sitio;
        sitio.nombre = "fugaz";
        QCOMPARE(RemotoDevSitiosCrear(url, desarrollo, sitio, sitio), OK);
        QVERIFY(guarda("fugaz", GetEstibador()->NewCajaDatos()) && InstalaDe("fugaz"));
        unsigned short error = 0;
        QVERIFY(RemotoAdminDelInstanciaDatos(url, desarrollo, otraInstancia, &error));

        ZCMapCajaDatos* fichas = GetEstibador()->NewCajaDatos();
        QVERIFY(s->GetCajaDatos()->AddCajaHeredada(fichas));
        AseguraMarcas(*s->GetCajaDatos());
        s->clientes->SetMarca("CLIENTES");
        s->clientes = GetEstibador()->MoverMapObjeto(s->clientes, fichas);
        // The new box is stored in the same solution as the old one, so one installation creates
        // its instance and moves the table into it.
        QVERIFY(s->clientes && guarda("ventas", fichas) && Instala());
        QList<ZCInstanciaDatos> datos;
        QList<ZCInstanciaApp> apps;
        // Installs once more just to get the list of the data instances. InstalaDe notes those of
        // other solutions, and this box belongs to ventas, so its number has to be found by the
        // identifier of the box.
        QVERIFY(RemotoAdminInstalarSolucion(url, desarrollo, "ventas", datos, apps, &error));
        for (const ZCInstanciaDatos& dato : qAsConst(datos))
            if (dato.m_idCaja == fichas->GetIdentificador())
                instancia = dato.m_numero;
        QCOMPARE(Lee(2, "NAME"), QString("Berta"));
    }

    /// Visits are kept by a solution of their own, and add up in customers. Each is installed alone.
    void unTotalSigueALasDosSoluciones()
    {
        ZCMapObjeto* estados = NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, "ESTADOS");
        NuevoObjeto(estados, moTablaEstaticaItem, "H")->SetNombres(ZCStringsMapIdiomas("Hecha"));
        QVERIFY(Instala());
        ZCMapCajaDatos* propia = GetEstibador()->NewCajaDatos();
        // This box builds on the customers' one, but belongs to another solution and is installed
        // alone. A change in either of them must bring the total up to date, whichever of the two
        // is installed.
        QVERIFY(propia->AddCajaHeredada(s->GetCajaDatos()));
        ZCMapObjeto* visitas = NuevoObjeto(propia, moTabla, "VISITAS");
        PonCampo(visitas, {"ID", tcAlfa40, 4});
        PonEnlace(visitas, "CLIENTE", s->clientes);
        PonCampo(visitas, {"HORAS", tcNumerico, 4});
        CrearCampoPunteroEstatica(visitas, estados)->SetIdentificadorOnly(Id("ESTADO"), false);
        PonIndice(visitas, "ID", tiClaveUnica, {"ID"});
        // The same as Instala, for the second solution: a higher build number, the bytes of the
        // box, and its own installation, which also renews otraInstancia.
        const auto instala = [&] {
            propia->SetBuild(propia->GetBuild() + 1, QDateTime::currentDateTime());
            QByteArray datos;
            QDataStream flujo(&datos, QIODevice::WriteOnly);
            propia->SaveBinary(flujo);
            return RemotoDevCajaGuardar(url, desarrollo, "propia", propia->GetIdentificador(), false, datos) == OK &&
                   InstalaDe("propia");
        };
        ZCSitio sitio;
        sitio.nombre = "propia";
        QVERIFY(RemotoDevSitiosCrear(url, desarrollo, sitio, sitio) == OK && instala());
        ZCRegistro visita(visitas);
        s->Pon(visita, "ID", "V1");
        s->Pon(visita, "CLIENTE", "000002");
        s->Pon(visita, "HORAS", "5");
        s->Pon(visita, "ESTADO", "H");
        // Escribe signs in to the instance in this member, so it is changed for the one visit and
        // put back right after it.
        const quint32 deVentas = std::exchange(instancia, otraInstancia);
        QVERIFY(Escribe(visita));
        instancia = deVentas;

        ZCMapObjeto* actualizacion = visitas->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        SetIDCampoComponenteActualizacion(componente, Id("VISITADO"));
        SetFormulaValorComponenteActualizacion(componente, ZCFormula("#HORAS*#CLIENTE.TARIFA"));
        PonCampo(s->clientes, {"TARIFA", tcFormulaNumerica, 0, 0, false, "2"});
        // The visits already want to add to a field that the installed customers lack, with a rate
        // that is missing too. That must not prevent the installation. When the customers get both
        // fields, the total starts with 5 hours x 2 = 10.
        QVERIFY(instala()); // the customers have neither yet
        PonCampo(s->clientes, {"VISITADO", tcNumerico, 4});
        QVERIFY(Instala());
        QCOMPARE(Lee(2, "VISITADO"), QString("10"));

        // The rate belongs to the customers but is used in the sum of the visits, so their
        // installation has to add up the other solution's records again: 5 x 3 = 15.
        PonPropiedad(s->clientes->GetObjeto(moCampo, Id("TARIFA")), Campo_Formula, ZCFormula(QString("3")));
        QVERIFY(estados->DeleteObjeto(moTablaEstaticaItem, Id("H"))); // which the visits choose, too
        // Somebody is at work in the other solution. He has to be listed among those who are
        // affected although only the customers' solution is being prepared, and he leaves before
        // it is installed.
        const QString trabaja = s->Conecta(url, otraInstancia);
        QVERIFY(Guarda());
        RespuestaInstalacion respuesta;
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios), (QStringList{"VISITAS, ESTADOS, donde «Hecha» sería «H»: 1 registro",
                                                         "CLIENTES, VISITADO, que suma otra cosa: 1 registro"}));
        QCOMPARE(respuesta.trabajan.size(), 1); // with the visits
        QCOMPARE(gestor.RemotoRunDesconectar(url, trabaja, false), OK);
        QVERIFY(Instala());
        QCOMPARE(Lee(2, "VISITADO"), QString("15"));
        SetFormulaValorComponenteActualizacion(componente, ZCFormula("#HORAS"));
        QVERIFY(instala());
        QCOMPARE(Lee(2, "VISITADO"), QString("5"));
        unsigned short error = 0;
        // The visits are removed together with their instance. The total keeps the 5 it had, as
        // nobody has asked for it to be counted anew.
        QVERIFY(RemotoAdminDelInstanciaDatos(url, desarrollo, otraInstancia, &error));
        QCOMPARE(Lee(2, "VISITADO"), QString("5"));
        GetEstibador()->CerrarCaja(propia);
    }

    /// Another solution has visits of these customers, which add to their balance.
    void loQueUsaOtraSolucionSeDiceAntes_data()
    {
        QTest::addColumn<QString>("de");
        QTest::addColumn<QString>("a"); // without it, it goes
        QTest::addColumn<QString>("deja");
        // An empty first column means that the table itself is changed and not one of its fields.
        // The expected text holds the lines about the other solution alone: a link that has a
        // record, the code of the extension table, and a process that works on the customers.
        QTest::newRow("the table gets another name")
            << ""
            << "SOCIOS"
            << "VISITAS, CLIENTE, de la solución propia, que deja de llevar a su tabla: 1 registro\n"
               "VIP, ID, de la solución propia, que deja de llevar a su tabla\n"
               "REPASO, CLIENTES, de la solución propia, que deja de encontrar lo que usa";
        QTest::newRow("the table goes")
            << ""
            << ""
            << "VISITAS, CLIENTE, de la solución propia, que deja de llevar a su tabla: 1 registro\n"
               "VIP, ID, de la solución propia, que deja de llevar a su tabla\n"
               "REPASO, CLIENTES, de la solución propia, que deja de encontrar lo que usa";
        QTest::newRow("it loses its code")
            << "ID"
            << "CODIGO"
            << "VISITAS, CLIENTE, de la solución propia, que deja de llevar a su tabla: 1 registro\n"
               "VIP, ID, de la solución propia, que deja de llevar a su tabla";
        QTest::newRow("its code begins with that of another one")
            << "SEDE"
            << "ID"
            << "VISITAS, CLIENTE, de la solución propia, que deja de llevar a su tabla: 1 registro\n"
               "VIP, ID, de la solución propia, que deja de llevar a su tabla";
        // The link itself still works here. What the visits miss is the field to which they add,
        // so the message is about something that is not found and not about the table.
        QTest::newRow("so does a total")
            << "SALDO"
            << "DEBE"
            << "VISITAS, CLIENTE, de la solución propia, que deja de encontrar lo que usa: 1 registro";
        QTest::newRow("...and what a formula reads")
            << "NAME"
            << ""
            << "VISITAS, QUIEN, de la solución propia, que deja de encontrar lo que usa: 1 registro";
        QTest::newRow("what nobody uses") << "NOTAS"
                                          << "APUNTES"
                                          << "";
    }
    void loQueUsaOtraSolucionSeDiceAntes()
    {
        QFETCH(QString, de);
        QFETCH(QString, a);
        QFETCH(QString, deja);
        {
            // The other solution exists in memory only inside this block. It is stored, installed,
            // used for one visit and closed, so that the changes made below to the customers reach
            // it through the server and not through shared objects.
            ZCMapCajaDatos* propia = GetEstibador()->NewCajaDatos();
            QVERIFY(propia->AddCajaHeredada(s->GetCajaDatos()));
            ZCMapObjeto* visitas = NuevoObjeto(propia, moTabla, "VISITAS");
            PonCampo(visitas, {"ID", tcAlfa40, 4});
            PonEnlace(visitas, "CLIENTE", s->clientes);
            PonCampo(visitas, {"IMPORTE", tcNumerico, 6, 2, true});
            PonCampo(visitas, {"QUIEN", tcFormulaAlfabetica, 0, 0, false, "#CLIENTE.NAME"});
            PonIndice(visitas, "ID", tiClaveUnica, {"ID"});
            // The server gives the customers a field that leads to this one.
            ZCMapObjeto* socios = NuevoObjeto(propia, moTabla, "VIP");
            // An extension of the customers: it shares their code by a link and gives them, in the
            // other solution, a way to its points, which the formula field of the visits uses.
            PonPropiedad(socios, Tabla_Tipo, qint8(ttExtension));
            PonPropiedad(socios, Tabla_TablaDatosPadre, s->clientes->GetFullID());
            PonEnlace(socios, "ID", s->clientes);
            PonCampo(socios, {"PUNTOS", tcNumerico, 4});
            PonIndice(socios, "ID", tiClaveUnica, {"ID"});
            PonCampo(visitas, {"PUNTOS", tcFormulaNumerica, 0, 0, false, "#CLIENTE.EXTENSION_VIP.PUNTOS"});
            ZCMapObjeto* actualizacion = visitas->NewObjeto(moActualizacion);
            SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
            ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
            SetIDCampoComponenteActualizacion(componente, Id("SALDO"));
            SetFormulaValorComponenteActualizacion(componente, ZCFormula("#IMPORTE"));
            static_cast<ZCMapObjDeTabla*>(NuevoObjeto(propia, moProceso, "REPASO"))
                ->SetIdTabla(s->clientes->GetFullID());
            QByteArray datos;
            QDataStream flujo(&datos, QIODevice::WriteOnly);
            propia->SaveBinary(flujo);
            ZCSitio sitio;
            sitio.nombre = "propia";
            QVERIFY(RemotoDevSitiosCrear(url, desarrollo, sitio, sitio) == OK &&
                    RemotoDevCajaGuardar(url, desarrollo, "propia", propia->GetIdentificador(), true, datos) == OK &&
                    InstalaDe("propia"));
            ZCRegistro visita(visitas);
            s->Pon(visita, "ID", "V1");
            s->Pon(visita, "CLIENTE", "000002");
            const quint32 deVentas = std::exchange(instancia, otraInstancia);
            QVERIFY(Escribe(visita));
            instancia = deVentas;
            GetEstibador()->CerrarCaja(propia);
        }
        ZCContenedorMapObjetos* en =
            de.isEmpty() ? static_cast<ZCContenedorMapObjetos*>(s->GetCajaDatos()) : s->clientes;
        const EMITipoMapObjeto kind = de.isEmpty() ? moTabla : moCampo;
        const QByteArray id = de.isEmpty() ? "CLIENTES" : de.toLatin1();
        // This row does not rename anything. The code is made to depend on a new parent field, so
        // the key gets a part in front that a link from outside does not have.
        if (de == "SEDE") {
            ZCMapObjeto* sedes = NuevoObjeto(s->GetCajaDatos(), moTabla, "SEDES");
            PonCampo(sedes, {"ID", tcAlfa40, 4});
            PonIndice(sedes, "ID", tiClaveUnica, {"ID"});
            PonEnlace(s->clientes, "SEDE", sedes);
            PonPropiedad(s->clientes, Tabla_Tipo, qint8(ttSubMaestro));
            PonPropiedad(s->clientes->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("SEDE"));
            QVERIFY(s->clientes->DeleteObjeto(moIndice, Id("ID")));
            PonIndice(s->clientes, "ID", tiClaveUnica, {"SEDE", "ID"});
        } else if (a.isEmpty())
            QVERIFY(en->DeleteObjeto(kind, Id(id.constData())));
        else
            Renombra(en, kind, id.constData(), a.toLatin1().constData(), id.constData());
        RespuestaInstalacion respuesta, segunda;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        QCOMPARE(Textos(respuesta.cambios).filter("propia").join('\n'), deja);
        // Who has read it and goes on loses nothing of his own.
        QCOMPARE(Prepara(true, respuesta.cambios, segunda), OK);
        QVERIFY(segunda.instalada);
        // The customers' own contents must not suffer from the change. Where the code was renamed
        // it is read under its new name, and in the rows where the table or the name goes nothing
        // is read.
        if (!a.isEmpty())
            QCOMPARE(Lee(2, de == "ID" ? "CODIGO" : "ID"), QString("000002"));
    }

    void unEnlaceDeOtraSolucionSigueASuCodigo_data()
    {
        QTest::addColumn<CampoDeVersion>("forma");
        QTest::addColumn<QString>("nuevo");
        QTest::addColumn<QString>("entonces"); // the visits' customers, and their balances
        QTest::addColumn<QString>("deVuelta"); // in the version before
        // The code gets longer, so the links to it in the other solution must be able to hold
        // more: NUEVO001 fits now. In the former version it is cut to NUEVO0, in the customer and
        // in the visit alike, so they still find each other.
        QTest::newRow("it becomes longer") << CampoDeVersion{tcAlfa40, 6} << "NUEVO001"
                                           << "NUEVO NUEVO001 NUEVO=30.00 NUEVO001=500.00"
                                           << "NUEVO NUEVO0 NUEVO=30.00 NUEVO0=500.00";
        // The new type keeps small letters and the former one has capitals. On the way back the
        // code of the customer and the one in the visit have to change together.
        QTest::newRow("it gets another type") << CampoDeVersion{tcAlfa256, 6} << "Peña"
                                              << "NUEVO Peña NUEVO=30.00 Peña=500.00"
                                              << "NUEVO PEÑA NUEVO=30.00 PEÑA=500.00";
        // NUEVO is no number and becomes 0, and the 30 of the visit is missing from the balance as
        // long as that lasts. Going back recovers NUEVO with its 30.00.
        QTest::newRow("it cannot say one of them any more") << CampoDeVersion{tcNumerico, 3} << "7000"
                                                            << "0 7000 0=0.00 7000=500.00"
                                                            << "NUEVO 7000 NUEVO=30.00 7000=500.00";
    }
    void unEnlaceDeOtraSolucionSigueASuCodigo()
    {
        QFETCH(CampoDeVersion, forma);
        QFETCH(QString, nuevo);
        QFETCH(QString, entonces);
        QFETCH(QString, deVuelta);
        ZCMapCajaDatos* propia = GetEstibador()->NewCajaDatos();
        QVERIFY(propia->AddCajaHeredada(s->GetCajaDatos()));
        ZCMapObjeto* visitas = NuevoObjeto(propia, moTabla, "VISITAS");
        PonCampo(visitas, {"ID", tcAlfa40, 4});
        PonEnlace(visitas, "CLIENTE", s->clientes);
        PonCampo(visitas, {"IMPORTE", tcNumerico, 6, 2, true});
        PonIndice(visitas, "ID", tiClaveUnica, {"ID"});
        PonIndice(visitas, "CLIENTE", tiAceptaRepetidas, {"CLIENTE"});
        ZCMapObjeto* actualizacion = visitas->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        SetIDCampoComponenteActualizacion(componente, Id("SALDO"));
        SetFormulaValorComponenteActualizacion(componente, ZCFormula("#IMPORTE"));
        const auto imagen = [&] {
            propia->SetBuild(propia->GetBuild() + 1, QDateTime::currentDateTime());
            QByteArray datos;
            QDataStream flujo(&datos, QIODevice::WriteOnly);
            propia->SaveBinary(flujo);
            return datos;
        };
        const auto guarda = [&](const QByteArray& datos) {
            return RemotoDevCajaGuardar(url, desarrollo, "propia", propia->GetIdentificador(), false, datos) == OK;
        };
        ZCSitio sitio;
        sitio.nombre = "propia";
        QVERIFY(RemotoDevSitiosCrear(url, desarrollo, sitio, sitio) == OK && guarda(imagen()) && InstalaDe("propia"));
        // An image of the other solution from before the customers' code changes, with the link in
        // its old form. It is stored again later to play somebody who has not noticed the change.
        const QByteArray conEnlaceDeAntes = imagen();
        // Writes one visit in the other solution. Exchanging the two numbers and exchanging them
        // again leaves both members as they were, whether the write succeeds or not.
        const auto visita = [&](const QString& codigo, const QString& cliente, const char* importe) {
            ZCRegistro una(visitas);
            s->Pon(una, "ID", codigo);
            s->Pon(una, "CLIENTE", cliente);
            s->Pon(una, "IMPORTE", importe);
            std::swap(instancia, otraInstancia);
            const bool escrita = Escribe(una);
            std::swap(instancia, otraInstancia);
            return escrita;
        };
        // Of each visit its customer, and who finds it by that; then the balances of the customers.
        const auto lee = [&](int cuantas) {
            // First come the customers' codes as the visits have them, each looked up in the index
            // of the visits, where it has to find exactly its own visit. Then come the codes and
            // balances of the customers themselves, whose records begin at number 4, behind the
            // three of init. One text thus shows whether links, index and totals agree.
            QStringList leido;
            std::swap(instancia, otraInstancia);
            for (int i = 1; i <= cuantas; ++i) {
                const QString cliente = LeeDe(visitas, i, "CLIENTE");
                const QVector<quint32> halladas = BuscaEn(visitas, "CLIENTE", cliente);
                leido += halladas == QVector<quint32>{quint32(i)} ? cliente : "se pierde " + cliente;
            }
            std::swap(instancia, otraInstancia);
            for (int i = 1; i <= cuantas; ++i)
                leido += Lee(3 + i, "ID") + '=' + Lee(3 + i, "SALDO");
            return leido.join(' ');
        };
        ZCRegistro deSiempre = s->Cliente("De siempre", "NUEVO");
        QVERIFY(Escribe(deSiempre) && visita("V1", "NUEVO", "30"));
        QCOMPARE(lee(1), QString("NUEVO NUEVO=30.00"));

        const QByteArray antes = Imagen();
        ZCMapObjeto* codigo = s->clientes->GetObjeto(moCampo, Id("ID"));
        SetTipoCampo(codigo, forma.tipo);
        SetLongitudCampo(codigo, forma.longitud);
        GetEstibador()->ReinitHistoricos(); // as whoever loads both
        const QByteArray despues = Imagen();
        const QString trabaja = s->Conecta(url, otraInstancia); // knows the visits as they were
        RespuestaInstalacion respuesta;
        QVERIFY(Guarda());
        QCOMPARE(Prepara(false, {}, respuesta), OK);
        // The one who works with the visits knows the old length of their link. Changing the
        // customers' code would change that record under him, so the installation is refused until
        // he has gone.
        QCOMPARE(respuesta.trabajan.size(), 1);
        QVERIFY(!Instala());
        QCOMPARE(gestor.RemotoRunDesconectar(url, trabaja, false), OK);
        QVERIFY(Instala());
        ZCRegistro recien = s->Cliente("Recién llegado", nuevo);
        QVERIFY(Escribe(recien) && visita("V2", nuevo, "500"));
        QCOMPARE(lee(2), entonces);

        // The other one has been saved before, and nobody has opened it since.
        const QString sigue = s->Conecta(url, otraInstancia);
        // The old form of the link is saved and installed after the code has changed. The server
        // must go by the customers as they are installed and not shorten the link again, so there
        // is nothing to announce, and somebody who is at work does not stand in the way.
        QVERIFY(guarda(conEnlaceDeAntes));
        RespuestaInstalacion dePropia;
        QCOMPARE(RemotoAdminPreparaInstalacion(url, desarrollo, "propia", false, true, {}, {}, dePropia), OK);
        QCOMPARE(Textos(dePropia.cambios), QStringList());
        QVERIFY(InstalaDe("propia"));
        QCOMPARE(gestor.RemotoRunDesconectar(url, sigue, false), OK);
        QCOMPARE(lee(2), entonces);

        // Back and forth once more: the former version shows the codes as it can hold them, and
        // the later one brings back the full ones.
        Repon(antes);
        GetEstibador()->ReinitHistoricos();
        QVERIFY(Instala());
        QCOMPARE(lee(2), deVuelta);
        Repon(despues);
        GetEstibador()->ReinitHistoricos();
        QVERIFY(Instala());
        QCOMPARE(lee(2), entonces);
        GetEstibador()->CerrarCaja(propia);
    }

    void sinConservarSeBorraParaSiempre()
    {
        // Asks first and then installs with exactly those changes, but passes false where Prepara
        // passes true, so that nothing is kept for a later return.
        const auto sinConservar = [this] {
            RespuestaInstalacion respuesta, hecha;
            return Guarda() && Prepara(false, {}, respuesta) == OK &&
                   RemotoAdminPreparaInstalacion(url, desarrollo, "ventas", true, false, respuesta.cambios, {},
                                                 hecha) == OK &&
                   hecha.instalada;
        };
        const QByteArray antes = Imagen();
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("SALDO")));
        QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("PEDIDOS")));
        s->GetCajaDatos()->DeleteObjeto(moIndiceComplejo, Id("POR_NOMBRE"));
        QVERIFY(sinConservar());
        // The definitions come back and find nothing: the balance is 0.00, and the order does not
        // exist, which LeeDe tells as a text with the number of the error.
        Repon(antes);
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "SALDO"), QString("0.00"));
        QCOMPARE(LeeDe(s->pedidos, 1, "CLIENTE"), QStringLiteral("error %1").arg(errorFichaInexistente));
        // Nor does anything older: ALIAS is a text, then 7, and goes.
        const auto alias = [this](EMITipoCampo tipo) {
            // The field is made again with the same mark, as a text or as a number. It so leaves
            // two layers behind, "Anita" and 7, and removing it for good has to remove the older
            // layer as well as the newer one.
            s->clientes->DeleteObjeto(moCampo, Id("ALIAS"));
            PonCampo(s->clientes, {"ALIAS", tipo, 8})->SetMarca("ma");
        };
        alias(tcAlfaLatin1);
        QVERIFY(Instala());
        Cambia(1, "ALIAS", "Anita");
        alias(tcNumerico);
        QVERIFY(Instala());
        Cambia(1, "ALIAS", "7");
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("ALIAS")));
        QVERIFY(sinConservar());
        alias(tcAlfaLatin1);
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "ALIAS"), QString());
        // Nor that a field had begun with its transfer.
        const CampoDeVersion comoSeLlama{tcAlfaLatin1, 20, 0, {}, "#NAME"};
        Pon(comoSeLlama);
        QVERIFY(Instala());
        QVERIFY(s->clientes->DeleteObjeto(moCampo, Id("CAMPO")));
        QVERIFY(sinConservar());
        // The transfer had been used before, and in an installation that keeps things it would
        // count as used. After this removal the field is a new one, and the transfer has to give
        // it "Ana" once more.
        Pon(comoSeLlama);
        QVERIFY(Instala());
        QCOMPARE(Lee(1, "CAMPO"), QString("Ana"));
    }

    // Four solutions that the server does not know are installed at the same time. Each needs an
    // instance of its own, so the way in which the server hands them out must stand parallel
    // calls.
    void dosSolucionesNuevasALaVez()
    {
        constexpr int cuantas = 4;
        QStringList ids;
        for (int i = 0; i < cuantas; ++i) {
            ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
            ids += caja->GetIdentificador();
            ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
            QVERIFY(tabla->SetIdentificadorOnly(Id("COSAS"), true));
            PonCampo(tabla, {"NAME", tcAlfaLatin1, 20});
            QByteArray datos;
            QDataStream flujo(&datos, QIODevice::WriteOnly);
            caja->SaveBinary(flujo);
            ZCSitio sitio;
            sitio.nombre = QStringLiteral("nueva%1").arg(i);
            QCOMPARE(RemotoDevSitiosCrear(url, desarrollo, sitio, sitio), OK);
            QCOMPARE(RemotoDevCajaGuardar(url, desarrollo, sitio.nombre, ids.last(), true, datos), OK);
        }
        std::vector<std::thread> hilos;
        std::atomic<int> hechas{0};
        for (int i = 0; i < cuantas; ++i)
            hilos.emplace_back([&, i] {
                // Each thread has its own client and its own session, since the member gestor
                // belongs to the thread of the test.
                ZCGestorEnganchesClient suyo;
                QString enganche;
                QList<ZCSitio*> sitios;
                QList<ZCInstanciaDatos> datos;
                QList<ZCInstanciaApp> apps;
                unsigned short error = suyo.RemotoDevConectar(url, "admin", "secreto", enganche, sitios);
                qDeleteAll(sitios);
                // The result is added to an atomic counter and checked after the threads have
                // ended, because the macros of QTest are meant for the thread that runs the test.
                // After a failed sign-in the installation is not tried and the thread adds 0.
                hechas += !error && RemotoAdminInstalarSolucion(url, enganche, QStringLiteral("nueva%1").arg(i), datos,
                                                                apps, &error);
            });
        for (std::thread& hilo : hilos)
            hilo.join();
        QCOMPARE(hechas.load(), cuantas);
        QList<ZCInstanciaDatos> datos;
        QList<ZCInstanciaApp> apps;
        unsigned short error = 0;
        // The list of instances comes with the answer to an installation, so ventas is installed
        // again to get it. The box of each of the four solutions has to be in there.
        QVERIFY(RemotoAdminInstalarSolucion(url, desarrollo, "ventas", datos, apps, &error));
        QSet<QString> hay;
        for (const ZCInstanciaDatos& dato : qAsConst(datos))
            hay.insert(dato.m_idCaja);
        for (const QString& id : qAsConst(ids))
            QVERIFY(hay.contains(id));
    }

    /// Each version names, leaves out and brings back what it likes.
    void cualquierSerieDeVersiones_data() { PonSemillas(3); }
    void cualquierSerieDeVersiones()
    {
        QFETCH(uint, semilla);
        // Compares the server with a model kept here. In 25 random versions tables, fields and
        // variables change their names, go and come back, and escrito says what each place must
        // hold, by marks and not by names.
        constexpr int versiones = 25, fichas = 5;
        QRandomGenerator azar(semilla);
        // Gives the marks of one kind, such as mc0 to mc4 for the fields. The letter keeps the
        // three kinds apart, as their keys share the maps below.
        const auto marcas = [](char letra, int n) {
            QStringList todas;
            for (int i = 0; i < n; ++i)
                todas += QStringLiteral("m%1%2").arg(QLatin1Char(letra)).arg(i);
            return todas;
        };
        // The marks of one version with the names that they have there. A new one that took the name of one that goes
        // would take its contents, too.
        using Reparto = QMap<QString, QString>;
        const auto reparte = [&azar](const Reparto& antes, QStringList suyas, QStringList nombres, int menos) {
            for (;;) {
                std::shuffle(suyas.begin(), suyas.end(), azar);
                std::shuffle(nombres.begin(), nombres.end(), azar);
                Reparto reparto;
                // Starting at a random index leaves out up to menos - 1 of the marks. There are
                // more names than marks, for example six for five fields, so each one that remains
                // gets a name of its own.
                for (int i = azar.bounded(menos); i < suyas.size(); ++i)
                    reparto.insert(suyas.at(i), nombres.at(i));
                // Refuses a draw in which a mark that goes hands its name to one that has not been
                // installed yet. An example: mc1 was A and is left out, and mc4, which is new,
                // gets A. If mc4 was installed before under another name, the draw is fine. The
                // loop draws again until no such case is left.
                if (std::none_of(antes.keyBegin(), antes.keyEnd(), [&](const QString& ida) {
                        const QString heredera = reparto.key(antes.value(ida));
                        return !reparto.contains(ida) && !heredera.isEmpty() && !antes.contains(heredera);
                    }))
                    return reparto;
            }
        };
        QMap<QString, Reparto> instalados; // by table, and "" for the tables themselves
        const QStringList campos = marcas('c', 5), tablas = marcas('t', 3), variables = marcas('v', 3);
        QMap<QString, QString> escrito; // what each place must hold, by marks and record
        ZCMapCaja* suya = s->GetCajaDatos();
        suya->DeleteObjeto(moIndiceComplejo, Id("POR_NOMBRE"));
        for (int version = 0; version < versiones; ++version) {
            // The box is emptied and built anew for each version, so the server can recognise
            // tables, fields and variables only by their marks.
            suya->DeleteAllObjetos(moTabla);
            suya->DeleteAllObjetos(moVariable);
            QMap<QString, ZCMapObjeto*> aqui, susCampos;
            // Starts as a copy, so that a table which is missing in this version keeps its last
            // field names. When it returns, its new names are compared with those and not with
            // nothing.
            QMap<QString, Reparto> ahora = instalados;
            const Reparto deTablas = ahora[""] =
                reparte(instalados.value(""), tablas, {"UNO", "DOS", "TRES", "CUATRO"}, 2);
            for (auto t = deTablas.cbegin(); t != deTablas.cend(); ++t) {
                ZCMapObjeto* tabla = suya->NewObjeto(moTabla);
                tabla->SetIdentificadorOnly(ZCIdentificadorPrimario(t.value()), true);
                tabla->SetMarca(t.key());
                aqui.insert(t.key(), tabla);
                const Reparto deCampos = ahora[t.key()] =
                    reparte(instalados.value(t.key()), campos, {"A", "B", "C", "D", "E", "F"}, 3);
                for (auto c = deCampos.cbegin(); c != deCampos.cend(); ++c) {
                    ZCMapObjeto* campo = PonCampo(tabla, {c.value().toLatin1().constData(), tcAlfaLatin1, 8});
                    campo->SetMarca(c.key());
                    susCampos.insert(t.key() + c.key(), campo);
                }
                // The index changes its name and its field at random too, so that the server has
                // indexes to drop and to build while the fields move.
                PonIndice(tabla, azar.bounded(2) ? "POR_UNO" : "POR_OTRO", tiAceptaRepetidas,
                          {deCampos.first().toLatin1().constData()});
            }
            const Reparto deVariables = ahora["v"] =
                reparte(instalados.value("v"), variables, {"UNA", "OTRA", "MAS", "YOTRA"}, 2);
            for (auto v = deVariables.cbegin(); v != deVariables.cend(); ++v)
                NuevoObjeto(suya, moVariable, v.value().toLatin1().constData())->SetMarca(v.key());
            QVERIFY(Guarda());
            // About one version in three is saved but not installed. The server then jumps over
            // it, so instalados must not be renewed either: the next draw is compared with what
            // the server has.
            if (azar.bounded(3) == 0) // a server may skip versions
                continue;
            QVERIFY(Instala());
            instalados = ahora;

            const QString enganche = s->Conecta(url, instancia);
            for (auto t = aqui.cbegin(); t != aqui.cend(); ++t) {
                ZCTabladir todas;
                QCOMPARE(RemotoRunBuscaAll(url, enganche, (*t)->GetIdentificador(), todas), OK);
                unsigned int trn = 0;
                QCOMPARE(RemotoRunTrnIni(url, enganche, "prueba", trn), OK);
                for (zdir n = 1; n <= fichas; ++n) {
                    ZCRegistro ficha(*t);
                    // A table without records is here for the first time and gets its five. One
                    // that has been away must still have them, with their contents, so nothing is
                    // added and the comparison below speaks about the old records.
                    if (todas.count() == 0) {
                        QCOMPARE(RemotoRunFichaAlta(url, enganche, trn, ficha), OK);
                        ficha.SetDir(n);
                    }
                    ficha.SetDir(n);
                    QCOMPARE(RemotoRunFichaBloqueaLee(url, enganche, trn, ficha), OK);
                    for (auto c = susCampos.cbegin(); c != susCampos.cend(); ++c) {
                        if (!c.key().startsWith(t.key()))
                            continue;
                        // The key joins the marks of the table and of the field with the number of
                        // the record, for example mt0mc31 for record 1. If nobody has written
                        // there, the map creates an empty text, which is what a new field has to
                        // show.
                        QString& valor = escrito[c.key() + QString::number(n)];
                        const QByteArray id = (*c)->GetIdentificador().GetID();
                        QCOMPARE(s->Campo(ficha, id.constData()), valor);
                        // One field in four gets a new number. The reference into the map is
                        // assigned in the same expression, so model and record change together,
                        // after the old value has been compared.
                        if (azar.bounded(4) == 0)
                            s->Pon(ficha, id.constData(), valor = QString::number(azar.bounded(100000)));
                    }
                    QCOMPARE(RemotoRunFichaModificacion(url, enganche, trn, ficha), OK);
                }
                QCOMPARE(RemotoRunTrnFin(url, enganche, trn), OK);
            }
            for (auto v = deVariables.cbegin(); v != deVariables.cend(); ++v) {
                // Variables are compared and then written in each installed version. Their keys,
                // mv0 to mv2, cannot meet those of the fields.
                const ZCIdentificadorPrimario id(*v);
                ZCDato valor;
                QCOMPARE(RemotoRunVariableGet(url, enganche, id, -1, valor), OK);
                QCOMPARE(valor.GetTexto(), escrito.value(v.key()));
                const QString otro = QString::number(azar.bounded(100000));
                QCOMPARE(RemotoRunVariableSet(url, enganche, id, -1, ZCDato(otro)), OK);
                escrito.insert(v.key(), otro);
            }
            QCOMPARE(gestor.RemotoRunDesconectar(url, enganche, false), OK);
        }
    }

private:
    /// The field CAMPO of the customers, as one of the versions has it.
    void Pon(const CampoDeVersion& forma)
    {
        // Changes the field if it is there and makes it otherwise. The mark is given just when it
        // is made, so a test can change the mark itself, and a field that was removed comes back
        // as the same one.
        ZCMapObjeto* campo = s->clientes->GetObjeto(moCampo, Id("CAMPO"));
        if (!campo) {
            campo = PonCampo(s->clientes, {"CAMPO", tcNumerico, 4});
            campo->SetMarca("mcampo");
        }
        // The name is looked for among the fixed lists and among the tables, and the kind of link
        // follows from where it is found. If both had it, the list would decide the kind.
        const ZCMapObjeto* lista = s->GetCajaDatos()->GetObjeto(moTablaEstatica, Id(forma.lleva.constData()));
        const ZCMapObjeto* tabla = s->GetCajaDatos()->GetObjeto(moTabla, Id(forma.lleva.constData()));
        PonPropiedad(campo, Campo_Tipo, qint8(forma.tipo));
        PonPropiedad(campo, Campo_Longitud, quint16(forma.longitud));
        PonPropiedad(campo, Campo_Decimales, quint8(forma.decimales));
        PonPropiedad(campo, Campo_Formula, ZCFormula(forma.formula));
        PonPropiedad(campo, Campo_TipoEnlace, qint8(lista ? cpEstatica : tabla ? cpMaestro : cpNinguno));
        // Both references are written each time, the unused one as empty. Otherwise a field that
        // led to a table and now chooses from a list would still carry the old target.
        PonPropiedad(campo, Campo_TablaEnlazada, tabla ? tabla->GetFullID() : ZCIdentificadorRef());
        PonPropiedad(campo, Campo_TablaEstaticaEnlazada, lista ? lista->GetFullID() : ZCIdentificadorRef());
        campo->SetModified();
        // Takes away all transfers of the customers and not just the one of this field, so a test
        // must add others after calling Pon. The loop counts on a deleted transfer leaving its
        // table; that is what brings the number down to 0.
        while (s->clientes->GetNumeroObjetos(moTraspasoCampo))
            delete s->clientes->GetObjetoEn(moTraspasoCampo, 0);
        if (forma.traspaso.isEmpty())
            return;
        ZCMapObjeto* traspaso = s->clientes->NewObjeto(moTraspasoCampo);
        PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id("CAMPO"));
        // The sign = at the beginning tells a field's name from a formula: "=name" begins with
        // what that field holds, and everything else is taken as a formula.
        if (forma.traspaso.startsWith('='))
            PonPropiedad(traspaso, TraspasoCampo_CampoViejo, forma.traspaso.mid(1));
        else
            PonPropiedad(traspaso, TraspasoCampo_Formula, ZCFormula(forma.traspaso));
    }
    // Opens the developer's session and takes the lock on the box, so that the tests can save it.
    // It has to be called again after each restart of the server, as a session does not outlive
    // it. The list of sites belongs to the caller and is freed at once.
    void Entra()
    {
        QList<ZCSitio*> sitios;
        QCOMPARE(gestor.RemotoDevConectar(url, "admin", "secreto", desarrollo, sitios), OK);
        qDeleteAll(sitios);
        QCOMPARE(RemotoDevCajaLockAbrir(url, desarrollo, "ventas", s->GetIDCaja(), 0, caja), OK);
    }
    // The bytes hold the definitions alone, no records. They can be loaded by Repon later in the
    // same test, to install an earlier version over what people have written since.
    QByteArray Imagen() const
    {
        QByteArray datos;
        QDataStream flujo(&datos, QIODevice::WriteOnly);
        s->GetCajaDatos()->SaveBinary(flujo);
        return datos;
    }
    /// An older version of the box.
    void Repon(const QByteArray& datos)
    {
        // The contents are old but the build number goes on from the present one, so for the
        // server this is a further version. All objects are made anew: the two table pointers are
        // renewed here, and every other pointer into the box that a test has kept is invalid
        // afterwards.
        const quint32 build = s->GetCajaDatos()->GetBuild();
        QDataStream flujo(datos);
        s->GetCajaDatos()->DeleteAllObjetos();
        QVERIFY(s->GetCajaDatos()->LoadBinary(flujo));
        s->GetCajaDatos()->SetBuild(build, QDateTime::currentDateTime());
        s->clientes = s->GetCajaDatos()->GetObjeto(moTabla, Id("CLIENTES"));
        s->pedidos = s->GetCajaDatos()->GetObjeto(moTabla, Id("PEDIDOS"));
    }
    static void Renombra(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* de, const char* a,
                         const char* marca)
    {
        // The mark is set as well as the name, since the mark decides whether the server sees the
        // same object or a new one. Tests give the old name for the first case and an unknown mark
        // for the second. A failing QVERIFY leaves this function but not its caller, although the
        // test counts as failed.
        ZCMapObjeto* objeto = en->GetObjeto(kind, Id(de));
        QVERIFY(objeto && objeto->SetIdentificador(Id(a), false));
        objeto->SetMarca(marca);
    }
    bool Guarda() { return RemotoDevCajaGuardar(url, desarrollo, "ventas", s->GetIDCaja(), false, s->GetCaja()) == OK; }
    // Installs without asking, as older programs do. Losses go ahead without a confirmation; what
    // blocks a version still stops it, and then this returns false.
    bool Instala() { return Guarda() && InstalaDe("ventas"); }
    bool InstalaDe(const QString& solucion)
    {
        QList<ZCInstanciaDatos> datos;
        QList<ZCInstanciaApp> apps;
        unsigned short error = 0;
        const bool hecho = RemotoAdminInstalarSolucion(url, desarrollo, solucion, datos, apps, &error);
        // Notes the instance of a solution other than ventas for the tests with two of them. If
        // the answer names several, the last one stays; if it names none, the number is left as it
        // was.
        for (const ZCInstanciaDatos& dato : qAsConst(datos))
            if (dato.m_solucion != "ventas")
                otraInstancia = dato.m_numero;
        return hecho;
    }
    // With instala false the server just tells what would change. With true it installs if leidos
    // agrees with that, and otherwise returns the present list. The result is the code of the
    // call; whether the version is in must be read from respuesta.instalada. Kept contents stay
    // kept, in contrast to sinConservar.
    unsigned short Prepara(bool instala, const CambiosInstalacion& leidos, RespuestaInstalacion& respuesta)
    {
        return RemotoAdminPreparaInstalacion(url, desarrollo, "ventas", instala, true, leidos, {}, respuesta);
    }
    static QStringList Textos(const CambiosInstalacion& cambios)
    {
        QStringList textos;
        for (const ZCCambioInstalacion& cambio : cambios)
            textos += cambio.GetTexto();
        return textos;
    }

    /// One write of somebody who signs in for it.
    template<class F>
    bool Trabaja(F f)
    {
        // The steps are chained by &&, so f runs only within a transaction, and a failure of f
        // leaves it without its regular end. The session is closed in either case, because that
        // call stands first in the return, and a write counts as done only if both have succeeded.
        const QString enganche = s->Conecta(url, instancia);
        unsigned int trn = 0;
        const bool bien = RemotoRunTrnIni(url, enganche, "prueba", trn) == OK && f(enganche, trn) &&
                          RemotoRunTrnFin(url, enganche, trn) == OK;
        return gestor.RemotoRunDesconectar(url, enganche, false) == OK && bien;
    }
    // The record is not const: after it has been added the caller can ask it for its number, as
    // the test with Otto does.
    bool Escribe(ZCRegistro& registro)
    {
        return Trabaja([&](const QString& enganche, unsigned int trn) {
            return RemotoRunFichaAlta(url, enganche, trn, registro) == OK;
        });
    }
    void Cambia(zdir n, const char* campo, const QString& valor) { CambiaDe(s->clientes, n, {{campo, valor}}); }
    void CambiaDe(const ZCMapObjeto* tabla, zdir n, const QMap<QByteArray, QString>& valores)
    {
        ZCRegistro ficha(tabla);
        ficha.SetDir(n);
        QVERIFY(Trabaja([&](const QString& enganche, unsigned int trn) {
            // The record is locked and read before the new values are put into it, so the fields
            // that are not named go back as they were. Totals react to the difference between the
            // two states.
            if (RemotoRunFichaBloqueaLee(url, enganche, trn, ficha) != OK)
                return false;
            for (auto valor = valores.cbegin(); valor != valores.cend(); ++valor)
                s->Pon(ficha, valor.key().constData(), *valor);
            return RemotoRunFichaModificacion(url, enganche, trn, ficha) == OK;
        }));
    }
    QString Lee(zdir n, const char* campo) { return LeeDe(s->clientes, n, campo); }
    QString LeeDe(const ZCMapObjeto* tabla, zdir n, const char* campo)
    {
        ZCRegistro ficha(tabla);
        ficha.SetDir(n);
        // A session for each reading means that the server's present version answers and that
        // nobody is left at work to hold up the next installation. An error comes back as a text,
        // so that a comparison fails with its number in the message.
        const QString enganche = s->Conecta(url, instancia);
        const unsigned short error = RemotoRunFichaLee(url, enganche, ficha);
        gestor.RemotoRunDesconectar(url, enganche, false);
        return error ? QStringLiteral("error %1").arg(error) : s->Campo(ficha, campo);
    }
    QVector<quint32> Busca(const char* indice, const QString& valor) { return BuscaEn(s->clientes, indice, valor); }
    QVector<quint32> BuscaEn(const ZCMapObjeto* tabla, const char* indice, const QString& valor)
    {
        // The same value gives two keys, one for the beginning and one for the end of the search,
        // and everything between them is a match. So an index that accepts repeated values returns
        // several record numbers, as with the two customers called Ana.
        QByteArray desde, hasta;
        CalcularBufferClave(tabla, Id(indice), {ZCDato(valor)}, desde, modoBusDesde);
        CalcularBufferClave(tabla, Id(indice), {ZCDato(valor)}, hasta, modoBusHasta);
        const QString enganche = s->Conecta(url, instancia);
        ZCTabladir lista;
        RemotoRunKeyBuscaEntreLimites(url, enganche, tabla->GetIdentificador(), Id(indice), desde, hasta, lista);
        gestor.RemotoRunDesconectar(url, enganche, false);
        return lista.GetDirs();
    }

    std::unique_ptr<ServidorReal> servidor;
    std::unique_ptr<SolucionDePrueba> s;
    ZCGestorEnganchesClient gestor;
    // url is the address of the running server and desarrollo the developer's session there. Both
    // are needed by nearly all calls and become out of date when the server starts again.
    QString url, desarrollo;
    QByteArray caja;
    // The helpers that read, write and search use instancia. Tests with two solutions put
    // otraInstancia in its place for a moment and have to restore it, or the next reading goes to
    // the wrong data.
    quint32 instancia = 0, otraInstancia = 0;
};

// There are no windows in this test, so QTest runs it with a core application, which needs no
// display.
QTEST_GUILESS_MAIN(tst_instalar_conserva)
#include "tst_instalar_conserva.moc"
