/*
 * Saves the connections of logical printers with one ZCGestorImpresorasLogicas and loads them with
 * another, so that whatever is compared has passed through the file. The first test leaves a file
 * of twenty connections on disk, and the last one damages copies of its bytes and loads them. The
 * middle one keeps to a box of its own and checks that a connection follows the printer and not
 * its name.
 */
#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "tests/core/values/Semillas.h"

#include <QDir>
#include <QFile>
#include <QtTest>

#include <random>

/// The file in which the connections of logical printers are kept, as it was written and with any damage.
class tst_impresoras_guardadas : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test runs the slots in the order declared here. The last one opens the file that this one
    // writes, so it cannot come before it.
    void vuelvenComoSeGuardaron();
    void siguenALaImpresoraDeLaSolucion();
    void unFicheroEstropeadoNoRompeNada();

private:
    static ZCIdentificadorRef Impresora(int n)
    {
        ZCIdentificadorRef ref;
        ref.Componer("prueba.zca", ZCIdentificadorPrimario("P" + QByteArray::number(n)));
        return ref;
    }
    const QString m_servidor = "zatp://localhost:1";
    const QString m_caja = "prueba.zca";
};

void tst_impresoras_guardadas::vuelvenComoSeGuardaron()
{
    ZCGestorImpresorasLogicas gestor, otro;
    // The paper sources run from 0 to 12 and start again, so that printer 15 has source 2: a
    // source mixed up with the position would show. The accent in the name shows whether text
    // beyond ASCII survives.
    for (int i = 0; i < 20; ++i)
        gestor.AddPrinter(Impresora(i), QString::fromUtf8("Impresora del almacén %1").arg(i), i % 13);
    QVERIFY(gestor.SavePrintersProyecto(m_servidor, m_caja));
    otro.LoadPrintersProyecto(m_servidor, m_caja);
    QCOMPARE(otro.GetNumeroPrintersProyecto(m_caja), 20);
    for (int i = 0; i < 20; ++i) {
        ZCGestorImpresorasLogicas::Conexion conexion;
        QVERIFY(otro.GetPrinter(Impresora(i), conexion));
        QCOMPARE(conexion.impresora, QString::fromUtf8("Impresora del almacén %1").arg(i));
        QCOMPARE(conexion.origenPapel, i % 13);
    }
}

/// Its next version calls it otherwise, and has a new one under the old name.
void tst_impresoras_guardadas::siguenALaImpresoraDeLaSolucion()
{
    ZCMapCajaAplicacion* caja = GetEstibador()->NewCajaAplicacion();
    const QString id = caja->GetIdentificador();
    const auto pon = [caja](const char* nombre) {
        ZCMapObjeto* impresora = caja->NewObjeto(moImpresoraLogica);
        impresora->SetIdentificadorOnly(ZCIdentificadorPrimario(nombre), true);
        return impresora;
    };
    // Writes the box to bytes and loads them into the same object. The printers are looked up by
    // name after it, through suya, and no pointer from before is used again.
    const auto abreDeNuevo = [caja] {
        QByteArray datos;
        QDataStream escribe(&datos, QIODevice::WriteOnly);
        AseguraMarcas(*caja);
        caja->SaveBinary(escribe);
        QDataStream lee(datos);
        QVERIFY(caja->LoadBinary(lee));
        caja->SetBloqueada(true);
    };
    const auto suya = [caja](const char* nombre) {
        return caja->GetObjeto(moImpresoraLogica, ZCIdentificadorPrimario(nombre));
    };
    caja->SetBloqueada(true);
    pon("TICKETS");
    abreDeNuevo();
    ZCGestorImpresorasLogicas gestor, otro;
    gestor.AddPrinter(suya("TICKETS")->GetFullID(), "Caja", 0);
    QVERIFY(gestor.SavePrintersProyecto(m_servidor, id));

    // The object stays and only its name changes, then a new one takes TICKETS. The connection was
    // saved while the first was still called TICKETS, so "Caja" has to come back for RECIBOS, and
    // the new TICKETS must have none.
    QVERIFY(suya("TICKETS")->SetIdentificadorOnly(ZCIdentificadorPrimario("RECIBOS"), true));
    pon("TICKETS");
    abreDeNuevo();
    otro.LoadPrintersProyecto(m_servidor, id);
    ZCGestorImpresorasLogicas::Conexion conexion;
    QVERIFY(otro.GetPrinter(suya("RECIBOS")->GetFullID(), conexion));
    QCOMPARE(conexion.impresora, QString("Caja"));
    QVERIFY(!otro.GetPrinter(suya("TICKETS")->GetFullID(), conexion));
    GetEstibador()->CerrarAllCajas();
}

void tst_impresoras_guardadas::unFicheroEstropeadoNoRompeNada()
{
    QString carpeta;
    ZCGestorImpresorasLogicas().GetPathDir(m_servidor, carpeta);
    QFile fichero(carpeta + ZCGestorImpresorasLogicas().GetZil(m_caja));
    QVERIFY(fichero.open(QIODevice::ReadOnly));
    const QByteArray bueno = fichero.readAll();
    fichero.close();
    // The fixed seed gives the same random numbers in every run.
    std::mt19937 azar(7);
    // From 0 to n - 1, so n must not be 0. The damage below keeps to that: cutting at donde + 1
    // leaves at least one byte.
    const auto hasta = [&azar](int n) { return int(azar() % unsigned(n)); };
    const int veces = EsPruebaLarga() ? 100000 : 2000;
    for (int i = 0; i < veces; ++i) {
        QByteArray malo = bueno;
        for (int golpes = 1 + hasta(6); golpes > 0; --golpes) {
            const int donde = hasta(malo.size());
            switch (hasta(4)) {
            case 0: malo[donde] = char(hasta(256)); break;
            case 1: malo[donde] = char(0xff); break;
            case 2: malo.truncate(donde + 1); break;
            // Repeats up to 39 bytes of the file at another place, which shifts what follows.
            case 3: malo.insert(donde, malo.mid(hasta(malo.size()), hasta(40))); break;
            }
        }
        QVERIFY(fichero.open(QIODevice::WriteOnly));
        QCOMPARE(fichero.write(malo), qint64(malo.size()));
        fichero.close();
        ZCGestorImpresorasLogicas gestor;
        gestor.LoadPrintersProyecto(m_servidor, m_caja);
        // A damaged count must not bring in more printers than the file has bytes.
        QVERIFY(gestor.GetNumeroPrintersProyecto(m_caja) <= malo.size());
        // What could be read can be kept.
        if (i % 100 == 0)
            QVERIFY(gestor.SavePrintersProyecto(m_servidor, m_caja));
    }
}

QTEST_MAIN(tst_impresoras_guardadas)
#include "tst_impresoras_guardadas.moc"
