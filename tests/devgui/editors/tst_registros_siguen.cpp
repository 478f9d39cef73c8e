/*
 * Runs a random history of two boxes, one inheriting from the other, against a local server, and
 * checks that what was written to records and variables is still there after each installation.
 * For each seed, aWeekOfVersions changes the boxes, sometimes saves or restores an older copy, and
 * in about two rounds of three calls Instala and then Trabaja. Trabaja reads each value, compares
 * it with m_escrito and writes the next one. Expectations are keyed by an object's comments, so
 * renaming an object doesn't lose them. OlvidaHeredados must run between an installation and the
 * next reading, because it drops expectations that no longer hold.
 */
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/records/ZCRegistro.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/ServidorLocal.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/editors/ProyectosAlAzar.h"

#include <QTemporaryDir>
#include <QtTest>

/// Somebody changes his projects at random, and installs them now and then, while records lie on the server: each place
/// goes on holding what was written there.
class TestRegistrosSiguen : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void aWeekOfVersions_data();
    void aWeekOfVersions();

private:
    // Saves both boxes before asking the server to install the solution, then notes the instance
    // number of each box for Trabaja. A failed check returns from here alone, so the caller has to
    // ask currentTestFailed before it goes on.
    void Instala();
    /// Whoever is new under the name of one that has gone takes its contents over.
    void OlvidaHeredados();
    void Trabaja(QRandomGenerator&);
    void TrabajaEnTabla(QRandomGenerator&, const ZCMapObjeto* tabla, const QString& sesion);

    QTemporaryDir m_carpeta;
    std::unique_ptr<ServidorLocal> m_servidor;
    QString m_url, m_desarrollo;
    std::unique_ptr<ProyectosAlAzar> m;
    QMap<QString, quint32> m_instancias; ///< by box
    // Keys are "table/field/n" for a field of record n and "variable/" for a variable. A key that
    // is missing means that nothing is known, and whatever is read is then accepted.
    QMap<QString, QString> m_escrito;    ///< by comments and record
    QMap<QString, QString> m_sitios;     ///< by comments, as they are installed: where each object lies, and its name
};

void TestRegistrosSiguen::initTestCase()
{
    m_servidor = std::make_unique<ServidorLocal>(m_carpeta.filePath(QStringLiteral("servidor")), QStringLiteral("0"));
    const Acceso& acceso = m_servidor->GetAcceso();
    m_url = acceso.url;
    QList<ZCSitio*> sitios;
    QCOMPARE(
        GetGestorEnganchesClient()->RemotoDevConectar(m_url, acceso.usuario, acceso.password, m_desarrollo, sitios),
        ErrorZatp::OK);
    // The list comes back filled with pointers that this test has to delete; the address and
    // m_desarrollo are all it keeps.
    qDeleteAll(sitios);
}

void TestRegistrosSiguen::Instala()
{
    QVERIFY(GetEstibador()->SaveCajaDatos(m->base, false) && GetEstibador()->SaveCajaDatos(m->datos, false));
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> aplicaciones;
    unsigned short error = 0;
    QVERIFY2(
        RemotoAdminInstalarSolucion(m_url, m_desarrollo, m->datos->GetSitio()->nombre, datos, aplicaciones, &error),
        qPrintable(QString::number(error)));
    for (const ZCInstanciaDatos& instancia : qAsConst(datos))
        m_instancias[instancia.m_idCaja] = instancia.m_numero;
    OlvidaHeredados();
}

void TestRegistrosSiguen::OlvidaHeredados()
{
    // Maps the comments of each object, after those of its parent if it has one, to its place:
    // type, parent or box, and name. Two versions can then be compared by place as well as by
    // identity.
    QMap<QString, QString> ahora;
    m->CadaUno([&](const ZCMapObjeto* objeto, const QString&) {
        const ZCMapObjeto* tabla = objeto->GetObjetoPadre();
        const QString quien = (tabla ? tabla->GetComentarios() + '/' : QString()) + objeto->GetComentarios();
        ahora[quien] = QStringLiteral("%1 %2 %3")
                           .arg(objeto->GetTipo())
                           .arg(tabla ? tabla->GetComentarios() : objeto->GetCaja()->GetIdentificador(),
                                objeto->GetIdentificador().GetTexto());
    });
    for (auto i = m_sitios.cbegin(); i != m_sitios.cend(); ++i) {
        // Say field c1 of table t1 was called X and is gone, and a new field c9 of t1 is now
        // called X: the place is the same, so c9 is the heir. Nothing is forgotten if c1 still
        // exists, if nobody has its place, or if c9 was already installed before under another
        // name.
        const QString heredero = ahora.key(i.value());
        if (ahora.contains(i.key()) || heredero.isEmpty() || m_sitios.contains(heredero))
            continue;
        // The slash at the end keeps "t1" from matching "t10/...", and lets a lost table take the
        // entries of its fields along. Should an older version bring the object back, its contents
        // count as unknown. keys() is a copy, so entries can be removed while it is walked.
        for (const QString& escrito : m_escrito.keys())
            if (escrito.startsWith(i.key() + '/'))
                m_escrito.remove(escrito);
    }
    m_sitios = ahora;
}

void TestRegistrosSiguen::TrabajaEnTabla(QRandomGenerator& azar, const ZCMapObjeto* tabla, const QString& sesion)
{
    constexpr int fichas = 3;
    // The table is searched once, before the loop. If it is empty, each of the three rounds adds
    // its record; otherwise the records of earlier visits are used. Both cases rely on the records
    // having the numbers 1 to 3.
    ZCTabladir todas;
    QCOMPARE(RemotoRunBuscaAll(m_url, sesion, tabla->GetIdentificador(), todas), ErrorZatp::OK);
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(m_url, sesion, QStringLiteral("prueba"), trn), ErrorZatp::OK);
    for (zdir n = 1; n <= fichas; ++n) {
        ZCRegistro ficha(tabla);
        if (todas.count() == 0)
            QCOMPARE(RemotoRunFichaAlta(m_url, sesion, trn, ficha), ErrorZatp::OK);
        ficha.SetDir(n);
        // The record is locked and read again even when it has just been added, so the comparison
        // is with what the server holds and not with the local copy.
        QCOMPARE(RemotoRunFichaBloqueaLee(m_url, sesion, trn, ficha), ErrorZatp::OK);
        for (const ZCMapObjeto* campo : *tabla->GetSubcaja(moCampo)) {
            const int i = ficha.GetDiseno().PosicionCampo(campo->GetIdentificador());
            const QString donde =
                QStringLiteral("%1/%2/%3").arg(tabla->GetComentarios(), campo->GetComentarios()).arg(n);
            QString hay;
            ficha.GetCampo(i, hay);
            // Without an expectation, value() returns hay itself and the check passes.
            QVERIFY2(hay == m_escrito.value(donde, hay),
                     qPrintable(QStringLiteral("%1 (%2): \"%3\" instead of \"%4\"")
                                    .arg(campo->GetFullID().GetTexto(), donde, hay, m_escrito.value(donde))));
            // Two times in three the value stays as it was read, otherwise it becomes a number
            // from 0 to 99999. It is noted in both cases, so a field with no expectation has one
            // from now on.
            const QString valor = azar.bounded(3) ? hay : QString::number(azar.bounded(100000));
            m_escrito[donde] = valor;
            ficha.SetCampo(i, valor);
        }
        QCOMPARE(RemotoRunFichaModificacion(m_url, sesion, trn, ficha), ErrorZatp::OK);
    }
    QCOMPARE(RemotoRunTrnFin(m_url, sesion, trn), ErrorZatp::OK);
}

void TestRegistrosSiguen::Trabaja(QRandomGenerator& azar)
{
    const Acceso& acceso = m_servidor->GetAcceso();
    for (const ZCMapCaja* caja : {m->base, m->datos}) {
        ZCGestorEnganchesClient gestor;
        QString raiz;
        ZCInstanciaDatos instancia;
        ConexionInstancia conexion;
        QCOMPARE(gestor.RemotoRunConectar(m_url, acceso.usuario, acceso.password, raiz), ErrorZatp::OK);
        // The instance number comes from the last installation, so Instala must have run for this
        // box. Tables and variables are then worked on through the hook in conexion, not through
        // raiz.
        QCOMPARE(RemotoRunReConectarDatos(m_url, raiz, m_instancias.value(caja->GetIdentificador()), true, 0, QString(),
                                          instancia, conexion),
                 ErrorZatp::OK);
        QList<const ZCMapObjeto*> tablas, variables;
        caja->GetObjetos(moTabla, tablas);
        caja->GetObjetos(moVariable, variables);
        // A failed check inside TrabajaEnTabla only leaves that method, so the failure is asked
        // for before each table.
        for (const ZCMapObjeto* tabla : qAsConst(tablas))
            if (tabla->GetNumeroObjetos(moCampo) > 0 && !QTest::currentTestFailed())
                TrabajaEnTabla(azar, tabla, conexion.enganche);
        for (const ZCMapObjeto* variable : qAsConst(variables)) {
            const QString donde = variable->GetComentarios() + QLatin1Char('/');
            ZCDato valor;
            QCOMPARE(RemotoRunVariableGet(m_url, conexion.enganche, variable->GetIdentificador(), -1, valor),
                     ErrorZatp::OK);
            QCOMPARE(valor.GetTexto(), m_escrito.value(donde, valor.GetTexto()));
            m_escrito[donde] = QString::number(azar.bounded(100000));
            QCOMPARE(RemotoRunVariableSet(m_url, conexion.enganche, variable->GetIdentificador(), -1,
                                          ZCDato(m_escrito.value(donde))),
                     ErrorZatp::OK);
        }
        QCOMPARE(gestor.RemotoRunDesconectar(m_url, conexion.enganche, false), ErrorZatp::OK);
    }
}

void TestRegistrosSiguen::aWeekOfVersions_data() { PonSemillas(3); }

void TestRegistrosSiguen::aWeekOfVersions()
{
    QFETCH(uint, semilla);
    QRandomGenerator azar(semilla);
    auto* sitio = new ZCSitio;
    sitio->nombre = QStringLiteral("semana%1").arg(semilla);
    sitio->servidor = m_url;
    sitio->estilo = 0;
    QVERIFY(GetEstibador()->CrearSitio(sitio));
    m = std::make_unique<ProyectosAlAzar>(sitio);
    m->base->SetIdentificador(QStringLiteral("base%1.zcd").arg(semilla));
    m->datos->SetIdentificador(QStringLiteral("datos%1.zcd").arg(semilla));
    m->datos->ClearCajasHeredadas();
    m->datos->AddCajaHeredada(m->base);
    // What was written belongs to one seed. m_instancias can stay, since the boxes of each seed
    // have names of their own.
    m_escrito.clear();
    m_sitios.clear();
    QByteArray antigua[2];
    for (int version = 0; version < 30 && !QTest::currentTestFailed(); ++version) {
        // bounded(6) gives 0 to 5 and the loop runs down to 0, so there are one to six changes in
        // a round.
        for (int i = azar.bounded(6); i >= 0; --i)
            m->Cambia(azar);
        ZCMapCajaDatos* const cajas[] = {m->base, m->datos};
        // Drawn once for both boxes, so they are saved in the same round and go back together: 0
        // restores, 1 saves, and the other eight values do neither. Until a first copy exists, 0
        // does nothing.
        const int otra = azar.bounded(10);
        for (int i = 0; i < 2; ++i) {
            if (otra == 0 && !antigua[i].isEmpty()) { // back to an older version
                // Build and date are kept across the load and set again after it, so the box goes
                // back in its contents but not in its build.
                const quint32 build = cajas[i]->GetBuild();
                const QDateTime fecha = cajas[i]->GetFechaBuild();
                QDataStream s(antigua[i]);
                m->pila.clear();
                QVERIFY(cajas[i]->LoadBinary(s));
                cajas[i]->SetBuild(build, fecha);
            } else if (otra == 1) {
                antigua[i].clear();
                QDataStream s(&antigua[i], QIODevice::WriteOnly);
                AseguraMarcas(*cajas[i]);
                cajas[i]->SaveBinary(s);
            }
        }
        // Changes of rounds without installation pile up. m_sitios still describes the last
        // installed version, and that is what the next installation is compared with.
        if (azar.bounded(3) == 0)
            continue;
        Instala();
        if (!QTest::currentTestFailed())
            Trabaja(azar);
        if (QTest::currentTestFailed())
            qWarning("version %d", version);
    }
    // m goes first because it points to the boxes that are closed next.
    m.reset();
    GetEstibador()->CerrarAllCajas();
}

QTEST_MAIN(TestRegistrosSiguen)
#include "tst_registros_siguen.moc"
