#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/ZCCarpetaCompartida.h"
#include "core/protocol/ZCDosDir.h"
#include "core/protocol/ZCEngancheInfo.h"
#include "core/protocol/ZCMailZrl.h"
#include "core/protocol/ZCSubred.h"
#include "core/protocol/ZCTransaccionInfoCompleta.h"
#include "core/protocol/ZCUsuariosDir.h"
#include "core/protocol/ZCZatpMail.h"
#include "core/protocol/ZTarea.h"
#include "core/protocol/ZTareaDinamica.h"
#include "core/protocol/ZTareaRealizada.h"
#include "core/protocol/ZUserGroupList.h"
#include "core/protocol/ZUserList.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"

#include <QDir>
#include <QScriptEngine>
#include <QTemporaryDir>
#include <QtTest>

#include <functional>
#include <random>

namespace {

template<class T>
QByteArray Graba(const T& objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    objeto.SaveBinary(s);
    return bytes;
}

template<class T>
bool Carga(T& objeto, const QByteArray& bytes)
{
    QDataStream s(bytes);
    s.setVersion(QDataStream::Qt_5_4);
    return objeto.LoadBinary(s);
}

/// Whether what has been written is read again as the same, and refused when a byte is missing or the version unknown.
/// Damaged bytes may cost the record, and never the program.
template<class T>
QString IdaYVuelta(const T& objeto, char version = 9)
{
    const QByteArray bytes = Graba(objeto);
    T vuelta;
    if (!Carga(vuelta, bytes) || Graba(vuelta) != bytes)
        return "not the same";
    for (int n = 0; n < bytes.size(); ++n) {
        T cortado;
        if (Carga(cortado, bytes.left(n)))
            return QString("reads %1 of %2 bytes").arg(n).arg(bytes.size());
    }
    std::mt19937 azar(1);
    for (int vez = 0; vez < 300; ++vez) { // damaged: any answer will do, but it has to come back
        QByteArray danados = bytes;
        for (int i = 0; i < 3; ++i)
            danados[int(azar() % uint(bytes.size()))] = char(azar());
        T danado;
        if (Carga(danado, danados))
            Graba(danado);
    }
    T futuro;
    if (version && Carga(futuro, version + bytes.mid(1)))
        return "reads another version";
    return {};
}

const QDateTime momento(QDate(2024, 2, 29), QTime(10, 0), Qt::UTC);

} // namespace

using Prueba = std::function<QString()>;
Q_DECLARE_METATYPE(Prueba)

class TestFichasServidor : public QObject
{
    Q_OBJECT
private slots:
    void seLeenComoSeEscriben_data()
    {
        QTest::addColumn<Prueba>("prueba");
        const auto fila = [](const char* nombre, const Prueba& prueba) { QTest::newRow(nombre) << prueba; };
        constexpr char sinVersion = 0;
        ZCIdentificadorTotal proceso;
        proceso.SetTipo(moProceso);
        proceso.SetID("C@P");
        fila("account", [] {
            ZUser u(7);
            u.m_nombre = "ana";
            u.setAdministrator(true);
            u.m_grupos = {3, 4};
            u.m_fechaServidor = momento;
            return IdaYVuelta(u);
        });
        fila("directory of users", [] {
            ZCUsuariosDir d;
            d.AddUsuario(ZCUsuariosEntry(3));
            const QByteArray bytes = Graba(d);
            if (!Carga(d, bytes) || d.GetUsuarios().size() != 2 || d.GetUsuario(3) != d.GetUsuarios().last())
                return QString("does not add");
            return IdaYVuelta(d);
        });
        fila("group", [] {
            ZUserGroup g(7);
            g.setEditPermission("sol", ZUserGroup::SolutionFlagAll);
            g.addDataPermission(5);
            g.AppendPermisoRunApp(9)->m_valor = 2;
            g.addAuthorizedSharedFolder("c");
            g.m_permisosRed << 6;
            return IdaYVuelta(g);
        });
        fila("subnet", [] {
            ZCSubred r(3);
            r.m_direccion = QHostAddress("10.0.0.0");
            r.m_mascara = QHostAddress("255.0.0.0");
            return IdaYVuelta(r);
        });
        fila("session", [] {
            ZCEngancheInfo e;
            e.m_hostAddress = QHostAddress("::1");
            e.m_sTexto2 = "x";
            e.m_bIndicador = true;
            return IdaYVuelta(e);
        });
        fila("transaction", [] {
            ZCTransaccionInfoCompleta t;
            t.SetInfo(1, "a", "b", momento, momento, ZCTransaccionInfo::Abortada, 2);
            t.AddOperacion(0, 3, "x", 1);
            t.AddOperacion(5, 3, "y", 1);
            return IdaYVuelta(t);
        });
        fila("task", [=] {
            ZTarea t(4);
            t.m_objeto = proceso;
            t.m_diasMes = {1, 31};
            t.m_fecha = momento.date();
            return IdaYVuelta(t);
        });
        fila("done task", [] {
            ZTareaRealizada t;
            t.m_fin = momento;
            t.m_resultado = -1;
            return IdaYVuelta(t);
        });
        fila("running task", [=] {
            ZTareaDinamica t;
            t.m_objeto = proceso;
            return IdaYVuelta(t);
        });
        fila("message", [=] {
            ZCZatpMail m;
            m.m_remitente.m_usuario = "ana";
            m.m_texto = "hola";
            return IdaYVuelta(m, sinVersion);
        });
        fila("shared folder", [=] {
            ZCCarpetaCompartida c;
            c.m_nAtributos = 0x20000;
            return IdaYVuelta(c, sinVersion);
        });
        fila("directory", [=] {
            ZCDosDir d;
            d.m_sPath = "/srv";
            d.NewFileInfo()->m_sNombre = "a";
            d.NewFileInfo()->m_nSize = 1LL << 40;
            return IdaYVuelta(d, sinVersion);
        });
        fila("instance", [] {
            ZCInstanciaDatos i;
            i.m_numero = 3;
            i.m_nombre = "n";
            i.m_herencias = {{"b.zcd", 4}, {"a.zcd", 5}};
            i.m_carpeta = "/d";
            return IdaYVuelta(i);
        });
    }

    void seLeenComoSeEscriben()
    {
        QFETCH(Prueba, prueba);
        QCOMPARE(prueba(), QString());
    }

    void bytesDeUnaInstancia()
    {
        ZCInstanciaApp instancia;
        instancia.m_numero = 3;
        instancia.m_idCaja = "a";
        instancia.m_herencias = {{"c", 2}, {"b", 1}};
        const QByteArray bytes = Graba(instancia);
        QCOMPARE(bytes.left(22).toHex(' '),
                 QByteArray::fromHex("31d10001 00000003 00000002 0061 ffffffff ffffffff").toHex(' '));
        QVERIFY(bytes.endsWith(QByteArray::fromHex("00000002 00000002 0062 00000001 00000002 0063 00000002")));
    }

    void unaCuentaAntiguaTraeLaPassword()
    {
        QByteArray bytes;
        QDataStream s(&bytes, QIODevice::WriteOnly);
        s.setVersion(QDataStream::Qt_5_4);
        s << quint8(0) << 7 << QString("ana") << QString() << 0 << 0; // what directories show
        s << quint8(0) << QString("secreta") << QString("c") << QTime(1, 0) << QTime(2, 0) << quint8(5);
        ZUser usuario;
        usuario.m_fechaPassword = momento;
        QVERIFY(Carga(usuario, bytes));
        QCOMPARE(usuario.m_password, QString::fromLatin1(EncriptaPassword("secreta")));
        QCOMPARE(usuario.comments(), QString("c"));
        QVERIFY(usuario.m_fechaPassword > momento);
        usuario.setName("eva");
        QCOMPARE(usuario.name(), QString("ana"));
    }

    void cadaBloqueoDuraMas()
    {
        ZUser usuario(1);
        QVERIFY(!usuario.ControlBloqueado());
        usuario.setAccountBlocked(true);
        usuario.setAccountBlocked(true);
        usuario.m_bloqueos.m_ultimo = QDateTime::currentDateTimeUtc().addSecs(-90);
        QVERIFY(usuario.ControlBloqueado());
        const ZUser copia(usuario);
        QVERIFY(copia.isAccountBlocked());
        QCOMPARE(copia.m_bloqueos.m_cuantos, 0u);
        usuario.m_bloqueos.m_ultimo = QDateTime::currentDateTimeUtc().addSecs(-120);
        QVERIFY(!usuario.ControlBloqueado());
        QVERIFY(!usuario.isAccountBlocked());
        QCOMPARE(usuario.m_bloqueos.m_liberacion, 8u);
    }

    void unGrupoAntiguoConservaLoQueNoTrae()
    {
        ZUserGroup grupo;
        grupo.addDataPermission(5);
        grupo.addAuthorizedSharedFolder("c");
        grupo.addAppPermission(8);
        // Version 1: no edit permissions, one application
        QVERIFY(Carga(grupo, QByteArray::fromHex("01 00000007 ffffffff 00000010 00000000 00000001"
                                                 "00 00000009 00000002 00000000")));
        QCOMPARE(grupo.id(), 7u);
        QVERIFY(grupo.canRunDataClient());
        QCOMPARE(grupo.appPermissionList(), QList<uint>{9});
        QCOMPARE(grupo.dataPermissionList(), QList<uint>{5});
        QVERIFY(grupo.isAuthorizedSharedFolder("c"));
        QVERIFY(!grupo.isAuthorizedSharedFolder("C"));
        // Version 3: a data instance that stands there twice
        QVERIFY(Carga(grupo, QByteArray::fromHex("03 00000007 ffffffff 00000000 00000000 00000002 00000004 00000004"
                                                 "00000000 00000000")));
        QCOMPARE(grupo.dataPermissionList(), QList<uint>{4});
    }

    void losScriptsUsanCuentasYGrupos_data()
    {
        QTest::addColumn<QString>("script");
        QTest::addColumn<QString>("resultado");
        QTest::newRow("account") << "var u = new ZUser; u.setName('ana'); u.addGroup(3); u.addGroup(3);"
                                    "[u.name(), u.groupCount(), u.groupCodeAt(0), u.groupCodeAt(7)].join()"
                                 << "ana,1,3,0";
        QTest::newRow("list of accounts")
            << "var l = new ZUserList; l.append(known); l.append(known); l.append(new ZUser); l.append(null);"
               "var m = new ZUserList; m.append(l); known.setFullName('changed');"
               "[l.size(), m.size(), m.getAt(0).id(), m.getAt(0).fullName(), m.getAt(1), m.getAt(-1)].join()"
            << "1,1,7,Ana,,";
        QTest::newRow("permissions")
            << "var g = new ZUserGroup; g.setEditPermission('s', ZUserGroup.SolutionFlagAll);"
               "g.addDataPermission(9); g.addDataPermission(4); g.addAppPermission(9); g.addAppPermission(4);"
               "[g.editPermission('s'), g.editPermission('t'), g.dataPermissionList().join('+'),"
               " g.appPermissionList().join('+'), g.editPermissionList()].join()"
            << "127,0,9+4,4+9,s";
        QTest::newRow("list of groups") << "var l = new ZUserGroupList; l.append(group); l.append(l); l.removeAt(5);"
                                           "var n = l.size(); l.removeAt(0); [n, l.size()].join()"
                                        << "1,0";
    }

    void losScriptsUsanCuentasYGrupos()
    {
        QFETCH(QString, script);
        QFETCH(QString, resultado);
        QScriptEngine motor;
        registerZUserClass(&motor);
        registerZUserListClass(&motor);
        registerZUserGroupClass(&motor);
        registerZUserGroupListClass(&motor);
        ZUser conocida(7);
        ZUserGroup grupo(8);
        conocida.setFullName("Ana");
        motor.globalObject().setProperty("known", motor.newQObject(&conocida));
        motor.globalObject().setProperty("group", motor.newQObject(&grupo));
        QCOMPARE(motor.evaluate(script).toString(), resultado);
    }

    void ordenDeLasCuentas()
    {
        ZUserList lista;
        for (const char* nombre : {"c", "B", "a"}) {
            ZUser* usuario = lista.newUser();
            usuario->setName(nombre);
            usuario->setFullName(QString(nombre).toLower() == "c" ? "1" : "2" + QString(nombre));
            usuario->m_codigo = quint32(3 + 7 * lista.size() % 5);
        }
        const auto nombres = [&] {
            QString todos;
            for (const ZUser* usuario : lista.GetLista())
                todos += usuario->name();
            return todos;
        };
        lista.sortByName();
        QCOMPARE(nombres(), QString("aBc"));
        lista.sortByFullName();
        QCOMPARE(nombres(), QString("caB"));
        lista.sortById();
        QCOMPARE(nombres(), QString("acB"));
    }

    void proximaEjecucion_data()
    {
        QTest::addColumn<int>("plan");
        QTest::addColumn<int>("diasSemana");
        QTest::addColumn<QList<int>>("diasMes");
        QTest::addColumn<bool>("ultimo");
        QTest::addColumn<QString>("ahora");
        QTest::addColumn<QString>("siguiente");
        const QList<int> ninguno;
        QTest::newRow("Monday, just in time") << 1 << 1 << ninguno << false << "2024-02-05T08:00:00.000Z"
                                              << "2024-02-05T08:00:00Z";
        QTest::newRow("Monday, too late") << 1 << 1 << ninguno << false << "2024-02-05T08:00:00.001Z"
                                          << "2024-02-12T08:00:00Z";
        QTest::newRow("no week day") << 1 << 0 << ninguno << false << "2024-02-05T08:00:00Z"
                                     << "";
        QTest::newRow("the 31st from 2 February") << 2 << 0 << QList<int>{31} << false << "2024-02-02T07:00:00Z"
                                                  << "";
        QTest::newRow("the 1st") << 2 << 0 << QList<int>{1} << false << "2024-02-02T07:00:00Z"
                                 << "2024-03-01T08:00:00Z";
        QTest::newRow("last day, leap year") << 2 << 0 << ninguno << true << "2024-02-10T07:00:00Z"
                                             << "2024-02-29T08:00:00Z";
        QTest::newRow("no day of the month") << 2 << 0 << ninguno << false << "2024-02-10T07:00:00Z"
                                             << "";
        QTest::newRow("every eight hours") << 3 << 0 << ninguno << false << "2024-02-10T23:00:00Z"
                                           << "2024-02-11T07:00:00Z";
        QTest::newRow("once, without a date") << 0 << 0 << ninguno << false << "2024-02-10T23:00:00Z"
                                              << "";
        QTest::newRow("no such plan") << 9 << 127 << ninguno << true << "2024-02-10T23:00:00Z"
                                      << "";
    }

    void proximaEjecucion()
    {
        QFETCH(int, plan);
        QFETCH(int, diasSemana);
        QFETCH(QList<int>, diasMes);
        QFETCH(bool, ultimo);
        QFETCH(QString, ahora);
        QFETCH(QString, siguiente);
        ZTarea tarea;
        tarea.m_siguiente = momento;
        tarea.m_hora = QTime(8, 0);
        tarea.m_plan = quint8(plan);
        tarea.m_diasSemana = quint8(diasSemana);
        tarea.m_ultimoDiaMes = ultimo;
        for (int dia : diasMes)
            tarea.m_diasMes << quint8(dia);
        tarea.CalcularNextStart(QDateTime::fromString(ahora, Qt::ISODateWithMs));
        QCOMPARE(tarea.m_siguiente.toString(Qt::ISODate), siguiente);
    }

    void tareaNuevaYCambiada()
    {
        const ZTarea nueva;
        QCOMPARE(QDateTime(QDate::currentDate(), nueva.m_hora, Qt::UTC).toLocalTime().time(), QTime(0, 0));
        ZTarea guardada(3), cambios(3);
        guardada.m_numeroServidor = 5;
        cambios.m_nombre = "x";
        guardada.CogerDatosModificables(cambios);
        QCOMPARE(guardada.m_nombre, QString("x"));
        QCOMPARE(guardada.m_numeroServidor, 5);
        QCOMPARE(ZTarea::GetDescripcionTipoTarea(3), QString("Ejecutar proceso"));
        QCOMPARE(ZTarea::GetDescripcionTipoTarea(-1), QString("?"));
        QCOMPARE(ZTarea::GetDescripcionPlanEjecucion(3), QString("Periódico"));
        // Version 1 has no type
        ZTarea antigua;
        QVERIFY(Carga(antigua, QByteArray::fromHex("01 00000004 ffffffff 00 00000002") + Graba(ZCIdentificadorTotal()) +
                                   QByteArray::fromHex("ffffffff 8000000000000000 ffffffff 00 00000000"
                                                       "01b77400 02 8000000000000000 00 01 00000001 0f")));
        QCOMPARE(antigua.m_tipo, 0);
        QCOMPARE(antigua.m_plan, quint8(ZTarea::Mensual));
        QCOMPARE(antigua.m_diasMes, QList<quint8>{15});
    }

    void duraciones_data()
    {
        QTest::addColumn<qint64>("ms");
        QTest::addColumn<QString>("texto");
        QTest::newRow("hour") << qint64(3725000) << "1 hora 2 minutos 5 segs";
        QTest::newRow("day") << qint64(86400000) << "1 día";
        QTest::newRow("one of each") << qint64(90061000) << "1 día 1 hora 1 minuto 1 seg";
        QTest::newRow("below a minute") << qint64(59250) << "59 segs 250 msegs";
        QTest::newRow("above a minute") << qint64(61250) << "1 minuto 1 seg";
        QTest::newRow("half a second") << qint64(500) << "500 msegs";
        QTest::newRow("backwards") << qint64(-5500) << "";
    }

    void duraciones()
    {
        QFETCH(qint64, ms);
        QFETCH(QString, texto);
        ZTareaRealizada tarea;
        tarea.m_inicio = momento;
        tarea.m_fin = momento.addMSecs(ms);
        QCOMPARE(tarea.msecsDuracionToString(), texto);
    }

    void operacionesDeUnaTransaccion()
    {
        ZCTransaccionInfoCompleta t;
        t.AddOperacion(0, 3, "primero", 1);
        t.AddOperacion(0, 3, "otro", 1);
        t.AddOperacion(5, 3, "aparte", 1);
        t.AddOperacion(0, 9, "x", 1);
        QCOMPARE(t.m_nombres.value(3), QString("primero"));
        QCOMPARE(t.m_nombres56.value(3), QString("aparte"));
        QCOMPARE(t.m_operaciones.size(), 4);
        QCOMPARE(Graba(t.m_operaciones.first()).size(), 9);
        // The names come from the highest code down.
        QVERIFY(Graba(t).contains(QByteArray::fromHex("00000002 00000009 00000002 0078 00000003")));
    }

    void iconosYDescripciones()
    {
        QString icono;
        const auto prueba = [&](const char* nombre) { return icono == QString(":/Resources/%1.png").arg(nombre); };
        ZCTransaccionInfo::GetMimeSourceIcos(7, icono);
        QVERIFY(prueba("gt_normal"));
        ZCEngancheInfo::GetMimeSourceIcos(2, icono);
        QVERIFY(prueba("ma_zclient"));
        ZCEngancheInfo::GetMimeSourceIcos(7, icono);
        QVERIFY(prueba("ma_admin"));
        ZCCarpetaCompartida::GetMimeSourceIcos(0x05, icono);
        QVERIFY(prueba("cp_10"));
        QCOMPARE(ZCTransaccionInfo::GetDescripcionEstado(2), QString("Finalizada OK"));
        QCOMPARE(ZCTransaccionInfo::GetDescripcionEstado(5), QString());
        QCOMPARE(ZCEngancheInfo::GetDescripcionTipoEnganche(4), QString());
        ZCUsuariosEntry usuario;
        usuario.SetMarca(ZCUsuariosEntry::Desconfiar, true);
        usuario.GetMimeSourceIcos(icono);
        QCOMPARE(icono, QString(":/Resources/au_desconfiar"));
    }

    void clasesDeCarpetas_data()
    {
        QTest::addColumn<int>("atributos");
        QTest::addColumn<int>("clases");
        QTest::newRow("plain") << 0 << 0x01;
        QTest::newRow("data") << 0x00010000 << 0x02;
        QTest::newRow("copies") << 0x00020000 << 0x05;
        QTest::newRow("stores") << 0x10000000 << 0x10;
        QTest::newRow("all") << 0x10030000 << 0x16;
    }

    void clasesDeCarpetas()
    {
        QFETCH(int, atributos);
        QFETCH(int, clases);
        ZCCarpetaCompartida carpeta;
        carpeta.m_nAtributos = atributos;
        int halladas = 0;
        for (int clase : {0x01, 0x02, 0x04, 0x10})
            halladas |= carpeta.EsCarpetaConAlgunoDeLosFiltros(uchar(clase)) ? clase : 0;
        QCOMPARE(halladas, clases);
    }

    void directorios()
    {
        QTemporaryDir carpeta;
        QVERIFY(QDir(carpeta.path()).mkdir("d"));
        QFile fichero(carpeta.filePath("x.tar.gz"));
        QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write("12345") == 5);
        fichero.close();

        QDir dir(carpeta.path());
        dir.setFilter(QDir::AllEntries | QDir::NoDotAndDotDot);
        dir.setSorting(QDir::Name);
        ZCDosDir listado(dir);
        QCOMPARE(listado.m_listaFileInfo.size(), 2);
        const ZCDosFileInfo& x = *listado.m_listaFileInfo.last();
        QCOMPARE(x.GetAbsolutePath(), carpeta.filePath("x.tar.gz"));
        QCOMPARE(x.GetSuffix() + ' ' + x.GetCompleteSuffix() + ' ' + x.GetBaseName() + ' ' + x.GetCompleteBaseName(),
                 QString("gz tar.gz x x.tar"));
        QCOMPARE(x.m_nSize, qint64(5));
        QVERIFY(x.m_nAtributos & ZCDosFileInfo::Fichero && x.m_dtCreacion.isValid());
        QString icono;
        listado.m_listaFileInfo.first()->GetMimeSourceIcos(icono);
        QCOMPARE(icono, QString(":/Resources/tg_carpeta.png"));

        delete listado.m_listaFileInfo.first();
        QCOMPARE(listado.m_listaFileInfo.size(), 1);
        QVERIFY(Carga(listado, Graba(listado)));
        QCOMPARE(listado.m_listaFileInfo.size(), 2);
        listado.clear();
        QCOMPARE(listado.m_listaFileInfo.size() + listado.m_sPath.size(), 0);
        QCOMPARE(listado.NewFileInfo()->GetAbsolutePath(), QString());
    }

    void direccionesDeCorreo()
    {
        ZCMailZrl a, b;
        a.m_usuario = "ana";
        a.m_servidor = "z";
        b.m_usuario = "eva";
        b.m_servidor = "a";
        QVERIFY(a < b && a != b && b >= a);
        b.m_usuario = "ana";
        QVERIFY(b < a);
        b.m_servidor = "z";
        QVERIFY(a == b && a <= b);
    }
};

QTEST_MAIN(TestFichasServidor)
#include "tst_fichas_servidor.moc"
