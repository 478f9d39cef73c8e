/*
 * Makes random changes to tables through a client and checks that what it shows agrees with what
 * is stored. Azar draws each step from a seed as an Accion, which names records by code and not by
 * number, and Juego carries it out on the set of tables with its prefix. comoElServidor() compares
 * the client's records with those of bare requests to the server; dondeSeGuarde() does the same
 * steps on two sets kept in different places and compares refusals and contents. Both use the
 * client and the tables that initTestCase prepares, and log their steps to explain a failure.
 */
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCBuffer.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/clientgui/session/InstalaCajas.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QtTest>

/// Records are added, changed and deleted at random, inside and outside transactions. What the client shows is what is
/// stored; and it does not matter whether a table lives on the server or in memory.
class tst_sesion_azar : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void comoElServidor_data();
    void comoElServidor();
    void dondeSeGuarde_data();
    void dondeSeGuarde();
    void cleanupTestCase() { m_cliente.reset(); }

private:
    // Declared before the client, so that it outlives it.
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    // Borrowed from the client's root; not valid after cleanupTestCase.
    ZCMainSucursalRunData* m_datos = nullptr;
};

namespace {

// The values index `tablas`, and masters come before what hangs on them: Azar tests for zones and
// customers with `<= Clientes`. Tablas is the count.
enum ETabla { Zonas, Clientes, Pedidos, Socios, Tablas };
const char* const tablas[Tablas] = {"ZONAS", "CLIENTES", "PEDIDOS", "SOCIOS"};

/// Zones with their customers, whose orders go on with their code; some customers are members, too. Totals, triggers
/// and contents are everywhere.
void PonTablas(ZCMapCaja* caja, const QByteArray& prefijo, EMIResidenciaTabla maestras, EMIResidenciaTabla detalles)
{
    const QByteArray idZonas = prefijo + "ZONAS", idClientes = prefijo + "CLIENTES", idPedidos = prefijo + "PEDIDOS";
    Tabla zonas(caja, idZonas.constData(), "Zonas", "Zona");
    // Steps never give a code to a new zone or a new order; the table numbers them itself.
    zonas.Codigo("Código", gclSiguiente, 3);
    zonas.Texto("NAME", "Nombre", 16);
    zonas.Dinero("TOTAL", "Total");
    zonas.Contenido("NOTAS", "Notas", coTexto);
    zonas.Indice("ID", "Código", tiClaveUnica, {"ID"});
    SetResidenciaTabla(zonas.Objeto(), maestras);

    Tabla clientes(caja, idClientes.constData(), "Clientes", "Cliente");
    clientes.CodigoAlfabetico("Código", 3);
    clientes.Texto("NAME", "Nombre", 16);
    clientes.Enlace("ZONA", "Zona", idZonas.constData());
    clientes.Dinero("SALDO", "Saldo");
    clientes.Numero("PEDIDOS", "Pedidos", 5, 0, true);
    clientes.Contenido("FOTO", "Foto", coDibujo);
    clientes.Indice("ID", "Código", tiClaveUnica, {"ID"});
    clientes.Indice("ZONA", "Zona", tiAceptaRepetidas, {"ZONA"});
    clientes.Indice("PALABRAS", "Palabras", tiPalabras, {"NAME"});
    // Amounts climb two levels: an order of 100 adds 100 to its customer's SALDO, and that change
    // adds 100 to the TOTAL of the customer's zone.
    clientes.Actualiza("ZONA", {{"TOTAL", "#SALDO"}});
    // Azar also draws empty names, so this trigger does fire. It acts before a modification, not
    // before an addition.
    clientes.Disparador(trgModificacionAnterior,
                        {{ciIf, {"#NAME:isEmpty()"}, {{ciModificarCampo, {"NAME", "\"SIN NOMBRE\""}, {}}}}});
    SetResidenciaTabla(clientes.Objeto(), maestras);

    // Orders hang on a customer and are numbered within it, so an order is found only by customer
    // and line together.
    Tabla pedidos(caja, idPedidos.constData(), "Pedidos", "Pedido", idClientes.constData());
    pedidos.Codigo("Línea", gclSiguiente, 3);
    pedidos.Dinero("IMPORTE", "Importe");
    pedidos.Texto("NAME", "Nota", 16);
    pedidos.Indice("ID", "Código", tiClaveUnica, {"ID"});
    pedidos.Actualiza("CLIENTE", {{"SALDO", "#IMPORTE"}, {"PEDIDOS", "1"}});
    // Refuses a new order with a negative amount. Azar draws from -50 to 949, so some additions
    // fail here, and they must fail alike in every set. Changing an existing order to a negative
    // amount is not stopped.
    pedidos.Disparador(trgAltaAnterior, {{ciIf, {"#IMPORTE<0"}, {{ciSetRetornoProcesoNo, {}, {}}}}});
    SetResidenciaTabla(pedidos.Objeto(), detalles);

    ZCMapObjeto* socios = Nuevo(caja, moTabla, (prefijo + "SOCIOS").constData(), "Socios");
    SetNombreSingularTabla(socios, Textos("Socio"));
    // An extension of the customers: a member has no numbering of its own but takes the code of
    // the customer it extends.
    SetTipoTabla(socios, ttExtension);
    SetIDTablaDatosPadre(socios, clientes.Objeto()->GetFullID());
    CrearCampoCodigo(socios, gclNo);
    CrearCampo(socios, tcNumerico)->SetIdentificadorOnly(ZCIdentificadorPrimario("CUOTA"), true);
    CrearIndiceCodigo(socios);
    SetResidenciaTabla(socios, detalles);
}

void PonTodas(ZCMapCaja* datos)
{
    // S_ is wholly on disk and M_ wholly in memory. H_ keeps zones and customers on disk but
    // orders and members in memory, so its totals pass from one place to the other.
    PonTablas(datos, "S_", rtDisco, rtDisco);
    PonTablas(datos, "M_", rtMemoria, rtMemoria);
    PonTablas(datos, "H_", rtDisco, rtMemoria);
}

/// What one step does, told by codes and texts, so that it can be done to several sets of tables.
struct Accion
{
    // Azar draws a number below Ques and casts it, and Dicho() uses the value as an index into its
    // words, so a new kind goes before Ques and needs a word there.
    enum EQue { Agrega, Cambia, Recodifica, Borra, Ques } que;
    int tabla;
    QString codigo;
    QMap<QByteArray, QString> campos;
    // Empty leaves the notes as they are.
    QString notas;
    int foto = -1; ///< a picture of that width, none for 0, the one that is there for -1
};

/// One set of tables, as the client sees it.
class Juego
{
public:
    // Keeps a reference, so the client must outlive the set.
    Juego(const ClienteRun& cliente, const char* prefijo) : m_cliente(cliente), m_prefijo(prefijo) {}

    std::unique_ptr<ZCClientFicha> Nueva(int tabla) const
    {
        return m_cliente.NuevaFicha((m_prefijo + tablas[tabla]).constData());
    }
    static int Posicion(const ZCFicha& ficha, const QByteArray& campo)
    {
        return ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo));
    }

    /// The code of the refusal, 0 for none.
    int Haz(const Accion& paso, unsigned int trn) const
    {
        // Each step takes a new record, so nothing is left over from the step before.
        const std::unique_ptr<ZCClientFicha> ficha = Nueva(paso.tabla);
        ficha->InitContenidos();
        if (paso.que != Accion::Agrega) {
            // The customer is filled in first because lines are numbered within it: 'C7/3' sets
            // CLIENTE to C7 and then searches for 3. A code without a slash is its own last
            // section, so the other tables use the same search.
            if (paso.tabla == Pedidos)
                ficha->SetCampo(Posicion(*ficha, "CLIENTE"), paso.codigo.section('/', 0, 0));
            // Also the way out when the table was empty and Azar had no code to give.
            if (!ficha->BuscaLeeCodigo(paso.codigo.section('/', -1).toLatin1().constData(), clIgual))
                return 22;
            // In a transaction the record is locked and read again before it is changed, so the
            // change starts from what is stored now.
            if (trn && !ficha->LockLeer(ficha->GetDir(), trn))
                return ficha->GetRegistro()->GetError();
        }
        for (auto i = paso.campos.begin(); i != paso.campos.end(); ++i)
            ficha->SetCampo(Posicion(*ficha, i.key()), i.value());
        if (!paso.notas.isEmpty())
            ficha->GetRegistro()->NewCampoObjeto(ZCIdentificadorPrimario("NOTAS"))->SetTexto(paso.notas);
        if (paso.foto >= 0) {
            QImage foto(paso.foto, 1, QImage::Format_RGB32);
            foto.fill(Qt::green);
            ficha->GetRegistro()->NewCampoObjeto(ZCIdentificadorPrimario("FOTO"))->SetImage(foto, "PNG");
        }
        try {
            // A recoding is a modification too; it differs only in that ID is among its fields.
            const bool bien = paso.que == Accion::Agrega  ? ficha->Agregar(trn)
                              : paso.que == Accion::Borra ? ficha->Eliminar(trn)
                                                          : ficha->Modificar(trn);
            return bien ? 0 : ficha->GetRegistro()->GetError();
        } catch (const ZCTransaccionException& e) {
            // Moved up by 1000 so that a failed transaction is not confused with the error of a
            // record.
            return 1000 + int(e.GetError());
        }
    }

    QStringList Codigos(int tabla) const
    {
        QStringList codigos;
        Recorre(tabla, [&](ZCClientFicha& ficha) {
            // Lines repeat from customer to customer, so an order carries its customer in front,
            // in the form that Haz() takes apart.
            codigos << (tabla == Pedidos ? Texto(ficha, "CLIENTE") + '/' : QString()) + Texto(ficha, "ID");
        });
        return codigos;
    }

    /// All fields of all records, by their codes.
    QStringList Todo() const
    {
        // Record numbers are left out, since two sets may number the same records differently.
        const ZCIdentificadorPrimario idFoto("FOTO");
        QStringList filas;
        for (int tabla = 0; tabla < Tablas; ++tabla)
            Recorre(tabla, [&](ZCClientFicha& ficha) {
                QString fila = QLatin1String(tablas[tabla]);
                const ZCDisenoTabla& diseno = ficha.GetRegistro()->GetDiseno();
                for (int i = 0; i < diseno.NumeroCampos(); ++i)
                    if (diseno.GetCampo(i).tipo != tcPunteroVirtual && diseno.GetCampo(i).id != idFoto)
                        fila += '|' + Texto(ficha, diseno.GetCampo(i).id.GetTexto());
                // Besides its own fields a customer shows the width of its picture, the name of
                // its zone and its fee as a member, so that links and the extension are compared
                // as well.
                if (tabla == Clientes)
                    fila += '|' +
                            QString::number(ficha.LoadCampoObjeto(idFoto)
                                                ? ficha.GetRegistro()->GetCampoObjeto(idFoto)->GetImage().width()
                                                : 0) +
                            '>' + Texto(ficha, "ZONA.NAME") + '>' +
                            Texto(ficha, "EXTENSION_" + QString::fromLatin1(m_prefijo) + "SOCIOS.CUOTA");
                // Two links away: the order's customer, then that customer's zone. A total that
                // was not brought up to date shows here.
                if (tabla == Pedidos)
                    fila += '>' + Texto(ficha, "CLIENTE.ZONA.TOTAL");
                filas << fila;
            });
        return filas;
    }

    // The path may cross links, with a dot between the steps, as in CLIENTE.ZONA.TOTAL.
    static QString Texto(ZCFicha& ficha, const QString& ruta)
    {
        ZCDato valor;
        ficha.GetCampo(ruta, valor);
        return valor.GetTexto();
    }

private:
    void Recorre(int tabla, const std::function<void(ZCClientFicha&)>& f) const
    {
        // One record serves for the whole walk, so f must take what it needs before it returns.
        // The walk follows the index by code, which gives the same order in each set, and passes
        // over records that cannot be read.
        const std::unique_ptr<ZCClientFicha> ficha = Nueva(tabla);
        ZCTabladir lista;
        ficha->GetSucursal()->BusTdParte(ficha->GetIDTabla(), ZCIdentificadorPrimario("ID"), {}, lista);
        for (unsigned int i = 0; i < lista.count(); ++i)
            if (ficha->Leer(lista.at(i)))
                f(*ficha);
    }

    const ClienteRun& m_cliente;
    const QByteArray m_prefijo;
};

// Draws steps from a seed. What comes out depends on the seed and on the records present, because
// codes are picked from those that exist; the same seed on the same contents gives the same steps.
class Azar
{
public:
    explicit Azar(uint semilla) : m_azar(semilla) {}

    // From 0 to n - 1, so n must be above 0; the overload for lists sees to that by giving a null
    // text for an empty one.
    int Uno(int n) { return int(m_azar.bounded(n)); }
    QString Uno(const QStringList& lista) { return lista.isEmpty() ? QString() : lista.at(Uno(lista.size())); }

    /// `sueltos`: codes change and masters go only where nothing depends on them.
    Accion Siguiente(const Juego& juego, bool sueltos)
    {
        static const QStringList nombres{"ANA", "LUIS GIL", "EVA GIL", "BAR SOL", ""};
        // Four draws in ten are additions outright and a quarter of the rest as well, 0.4 + 0.6 /
        // 4 = 55 %, so the tables grow in spite of the deletions. Values in braces are drawn from
        // left to right, which keeps the steps of a seed fixed.
        Accion paso{Accion::EQue(Uno(10) < 4 ? Accion::Agrega : Uno(Accion::Ques)), Uno(Tablas), {}, {}, {}};
        const QStringList zonas = juego.Codigos(Zonas), clientes = juego.Codigos(Clientes);
        paso.codigo = Uno(juego.Codigos(paso.tabla));
        // Only customers are recoded; for the other tables the step becomes a plain change.
        const bool recodifica = paso.que == Accion::Recodifica && paso.tabla == Clientes;
        if (paso.que == Accion::Recodifica && !recodifica)
            paso.que = Accion::Cambia;
        // With `sueltos`, zones and customers are never deleted or recoded, only added and
        // changed; orders and members may still be deleted.
        if (sueltos && paso.tabla <= Clientes && (paso.que == Accion::Borra || recodifica))
            paso.que = Accion::Cambia;
        else if (recodifica)
            paso.campos["ID"] = Codigo();
        // A deletion goes without fields, and a recoding has the new ID and nothing else.
        if (paso.que == Accion::Borra || recodifica)
            return paso;

        if (paso.tabla == Socios) {
            // The code comes from the existing customers. One of them may be a member already, and
            // then the addition meets a refusal.
            paso.campos["CUOTA"] = QString::number(Uno(100));
            if (paso.que == Accion::Agrega)
                paso.campos["ID"] = Uno(clientes);
            return paso;
        }
        paso.campos["NAME"] = Uno(nombres);
        if (paso.tabla == Zonas) {
            paso.notas = Uno(2) ? QString::number(Uno(1000)) : QString();
        } else if (paso.tabla == Clientes) {
            paso.campos["ZONA"] = Uno(zonas);
            // From -1 to 3: leave the picture, remove it, or put one of that width.
            paso.foto = Uno(5) - 1;
            if (paso.que == Accion::Agrega)
                paso.campos["ID"] = Codigo();
        } else {
            paso.campos["IMPORTE"] = QString::number(Uno(1000) - 50);
            if (paso.que == Accion::Agrega)
                paso.campos["CLIENTE"] = Uno(clientes);
        }
        return paso;
    }

private:
    // Only 30 codes, C0 to C29, so that new ones soon clash with those in use and duplicates are
    // tried too.
    QString Codigo() { return QStringLiteral("C%1").arg(Uno(30)); }

    QRandomGenerator m_azar;
};

/// A step as a person would tell it.
QString Dicho(const Accion& paso)
{
    // In the order of Accion::EQue.
    static const char* const que[] = {"add", "change", "recode", "delete"};
    QString texto = QStringLiteral("%1 %2 '%3'").arg(que[paso.que], tablas[paso.tabla], paso.codigo);
    for (auto i = paso.campos.begin(); i != paso.campos.end(); ++i)
        texto += ' ' + QString::fromLatin1(i.key()) + '=' + i.value();
    return texto;
}

int Pasos(int pocos) { return EsPruebaLarga() ? 500 : pocos; }

} // namespace

void tst_sesion_azar::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>();
        // Half of the tables live in memory, and add up on the server.
        InstalaCajas(m_ribera->GetAcceso(), "azar", PonTodas, QStringLiteral("que están en memoria"));
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    const Acceso& acceso = m_ribera->GetAcceso();
    QString motivo;
    m_cliente = ClienteRun::Entra(acceso.url, acceso.usuario, acceso.password, "azar.zca", &motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    // The cast is not checked, so the name must be that of a data child; the next line only
    // catches a missing one.
    m_datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("azar.zcd"));
    QVERIFY(m_datos);
}

void tst_sesion_azar::comoElServidor_data() { PonSemillas(2); }

/// After each step every record that the client has is, byte for byte, the one that a bare request gives.
void tst_sesion_azar::comoElServidor()
{
    QFETCH(uint, semilla);
    Azar azar(semilla);
    const Juego juego(*m_cliente, "S_");
    // Only told when something fails, and then just the last 12 entries.
    QStringList hechos;
    for (int i = 0; i < Pasos(40); ++i) {
        // 0 means no transaction. Two rounds in three open one.
        unsigned int trn = 0;
        if (azar.Uno(3))
            QVERIFY(m_cliente->GetRaiz()->IniciarTransaccion("azar", &trn));
        // One to three steps in a transaction, exactly one without.
        for (int n = trn ? azar.Uno(3) : 0; n >= 0; --n) {
            const Accion paso = azar.Siguiente(juego, false);
            hechos << QStringLiteral("%1 in %2: %3").arg(Dicho(paso)).arg(trn).arg(juego.Haz(paso, trn));
        }
        // One transaction in four is aborted. The client must then show the old records again,
        // though it had already worked with the changed ones.
        const bool aborta = trn && !azar.Uno(4);
        if (trn)
            QVERIFY(aborta ? m_cliente->GetRaiz()->AbortarTransaccion(trn)
                           : m_cliente->GetRaiz()->FinalizarTransaccion(trn));
        hechos << (aborta ? "abort" : "commit");

        for (const char* tabla : tablas) {
            const QByteArray id = QByteArray("S_") + tabla;
            const ZCMapObjeto* objeto = m_datos->GetCaja()->GetObjeto(moTabla, ZCIdentificadorPrimario(id));
            const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(id.constData());
            ZCTabladir todos;
            // Asks the server directly for the numbers of all records, without going through the
            // client's records that are under test.
            QCOMPARE(
                RemotoRunBuscaAll(m_datos->GetServidor(), m_datos->GetEnganche(), ZCIdentificadorPrimario(id), todos),
                ushort(0));
            ZCRegistro registro(objeto);
            QString falla;
            QList<QPair<zdir, QString>> fotos;
            // Negative for the tables that have no picture.
            const int foto = registro.GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FOTO"));
            QCOMPARE(RemotoRunFichaMultiLee(
                         m_datos->GetServidor(), m_datos->GetEnganche(), todos, registro,
                         [&] {
                             // The field of a picture holds only the text that identifies its
                             // content, so it is noted here and the content is requested after the
                             // reading has ended.
                             if (foto >= 0 && !registro.IsEmpty(foto)) {
                                 fotos.append({registro.GetDir(), {}});
                                 registro.GetCampo(foto, fotos.last().second);
                             }
                             // A failure is noted and not checked at once, because QVERIFY2 inside
                             // the lambda would leave only the lambda and let the test go on.
                             if (!ficha->Leer(registro.GetDir()) ||
                                 ficha->GetRegistro()->GetBuffer() != registro.GetBuffer())
                                 falla = QStringLiteral("%1 %2").arg(QLatin1String(id)).arg(registro.GetDir());
                         }),
                     ushort(0));
            for (const auto& de : qAsConst(fotos)) {
                ZCBuffer contenido;
                QCOMPARE(RemotoRunContGetObjeto(m_datos->GetServidor(), m_datos->GetEnganche(),
                                                ZCIdentificadorPrimario(id), de.second, contenido),
                         ushort(0));
                const ZCIdentificadorPrimario idFoto("FOTO");
                // The client loads the content by its own way, and it must equal what the bare
                // request brought.
                if (!ficha->Leer(de.first) || !ficha->LoadCampoObjeto(idFoto) ||
                    !(ficha->GetRegistro()->GetCampoObjeto(idFoto)->GetContenido() == contenido))
                    falla = QStringLiteral("picture of %1").arg(de.first);
            }
            QVERIFY2(falla.isEmpty(), qPrintable(falla + '\n' + hechos.mid(qMax(0, hechos.size() - 12)).join('\n')));
        }
    }
}

void tst_sesion_azar::dondeSeGuarde_data()
{
    QTest::addColumn<QByteArray>("otro");
    QTest::addColumn<uint>("semilla");
    for (const uint semilla : Semillas(2)) {
        QTest::addRow("all in memory %u", semilla) << QByteArray("M_") << semilla;
        QTest::addRow("half in memory %u", semilla) << QByteArray("H_") << semilla;
    }
}

/// The same steps leave the same records, and meet the same refusals, wherever the tables are.
void tst_sesion_azar::dondeSeGuarde()
{
    QFETCH(QByteArray, otro);
    QFETCH(uint, semilla);
    // Moved by 100 so that a seed does not repeat here the draws it gives in comoElServidor().
    Azar azar(100 + semilla);
    const Juego servidor(*m_cliente, "S_"), memoria(*m_cliente, otro.constData());
    // Each step has a transaction of its own. When that cannot be finished the result is -1,
    // whatever the step itself returned.
    const auto haz = [this](const Juego& juego, const Accion& paso) {
        unsigned int trn = 0;
        m_cliente->GetRaiz()->IniciarTransaccion("azar", &trn);
        const int error = juego.Haz(paso, trn);
        return m_cliente->GetRaiz()->FinalizarTransaccion(trn) ? error : -1;
    };
    // Both begin without records.
    for (const Juego* juego : {&servidor, &memoria})
        for (const int tabla : {Pedidos, Socios, Clientes, Zonas})
            for (const QString& codigo : juego->Codigos(tabla))
                QCOMPARE(haz(*juego, {Accion::Borra, tabla, codigo, {}, {}}), 0);
    QStringList hechos;
    for (int i = 0; i < Pasos(60); ++i) {
        // Drawn once, from the set on disk, and done to both. The codes fit the other set because
        // both were equal after the step before.
        const Accion paso = azar.Siguiente(servidor, otro == "H_");
        const int errores[] = {haz(servidor, paso), haz(memoria, paso)};
        hechos << QStringLiteral("%1: %2 %3").arg(Dicho(paso)).arg(errores[0]).arg(errores[1]);
        const QString dicho = hechos.mid(qMax(0, hechos.size() - 12)).join('\n');
        // Refusals are compared before the records: the same step must fail in both sets with the
        // same code, or in neither.
        QVERIFY2(errores[0] == errores[1], qPrintable(dicho));
        // Compared after each step, so the last entry of the log is the step that made them
        // differ.
        const QStringList suyas = servidor.Todo(), estas = memoria.Todo();
        if (suyas != estas)
            QFAIL(qPrintable(dicho + "\n--- server\n" + suyas.join('\n') + "\n--- memory\n" + estas.join('\n')));
    }
}

QTEST_MAIN(tst_sesion_azar)
#include "tst_sesion_azar.moc"
