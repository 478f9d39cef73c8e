/*
 * Asks the core for the resource path of each number in a range and checks that the icon or help
 * page behind it can really be opened. Recorre does this for icons: a lambda turns an index into a
 * path, an empty path means that the value has no icon, and any other path must load as a square
 * image of the given side. The tests keep no state and differ only in the range, the lookup and
 * the size.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/Control.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapObjeto.h"
#include "core/model/ZCProyectoCarpeta.h"
#include "core/protocol/ZCCarpetaCompartida.h"
#include "core/protocol/ZCEngancheInfo.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZCTransaccionInfo.h"
#include "core/script/ZSysInfo.h"

#include <QFile>
#include <QImage>
#include <QTest>

/// Every icon and help page that the core names is there.
class TestIconos : public QObject
{
    Q_OBJECT

private slots:
    void kinds();
    void boxes();
    void types();
    void recordsOfTheProtocol();

private:
    /// Asks for the icon of each value; those without one answer nothing.
    template<class Pregunta>
    void Recorre(int numero, Pregunta pregunta, int lado = 16)
    {
        // Without this count, a lookup that answered nothing for the whole range would pass.
        int hallados = 0;
        for (int i = 0; i < numero; ++i) {
            // Declared inside the loop so that a lookup that leaves it alone reads as having no
            // icon, and not as the path before.
            QString ruta;
            pregunta(i, ruta);
            if (ruta.isEmpty())
                continue;
            ++hallados;
            // A file that is missing gives a null image of size 0 by 0, so one comparison catches
            // both a lost icon and a wrong size. On failure this returns from Recorre only; the
            // calling test goes on but is marked as failed.
            QVERIFY2(QImage(ruta).size() == QSize(lado, lado), qPrintable(ruta));
        }
        QVERIFY(hallados > 0);
    }
};

void TestIconos::kinds()
{
    // The three sizes are 16, 24 and 32 pixels, as 16 + 8 * 2 = 32.
    for (int tamano = 0; tamano < 3; ++tamano)
        Recorre(
            moNumeroDeTipos,
            [&](int i, QString& s) { ZCMapObjeto::GetMapInfoMimeSourceIcos(EMITipoMapObjeto(i), s, tamano); },
            16 + 8 * tamano);
    // Starts at -1 because even a kind below the first must have a page. An empty path fails here,
    // unlike with icons.
    for (int i = -1; i < moNumeroDeTipos; ++i) {
        QString ruta;
        ZCMapObjeto::GetMapInfoHtml(EMITipoMapObjeto(i), ruta);
        QVERIFY2(QFile::exists(ruta), qPrintable(ruta));
    }
}

void TestIconos::boxes()
{
    for (const char* caja : {"mc_db", "mc_app"})
        for (const char* estado : {"", "_none", "_on", "_off", "_user"})
            for (const char* tamano : {"", "_m", "_g"}) {
                // The parts are joined in order, so mc_db, _on and _m give mc_db_on_m.png.
                const QString ruta = QStringLiteral(":/Resources/%1%2%3.png").arg(caja, estado, tamano);
                QVERIFY2(!QImage(ruta).isNull(), qPrintable(ruta));
            }
    Recorre(39, [](int i, QString& s) { ZCProyectoCarpeta::GetMimeSourceIcos(i, s); });
}

// Most numbers asked for here are no value of their enumeration, so a lookup must bear any of them
// and leave the path empty.
void TestIconos::types()
{
    constexpr int deSobra = 300; // more than any list has
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosTipoCampo(EMITipoCampo(i), s); });
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosTipoCampoPuntero(EMITipoCampoPuntero(i), s); });
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosTipoCampoObjeto(EMITipoCampoObjeto(i), s); });
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosTipoVariable(EMITipoVariable(i), s, false); });
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosTipoVariable(EMITipoVariable(i), s, true); });
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosTipoLayout(EMITipoLayout(i), s); });
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosTipoControl(EMITipoControl(i), s); });
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosTipoEspaciadorControl(EMITipoEspaciadorControl(i), s); });
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosTipoControlInforme(EMITipoControlInforme(i), s); });
    Recorre(deSobra, [](int i, QString& s) { GetMimeSourceIcosComandoInstruccion(EMIComandoInstruccion(i), s); });
    Recorre(2, [](int i, QString& s) { GetMimeSourceIcosItemTablaEstatica(i ? "ID" : "NAME", s); });
}

void TestIconos::recordsOfTheProtocol()
{
    // 256 covers all the values of a byte.
    Recorre(256, [](int i, QString& s) { ZCEngancheInfo::GetMimeSourceIcos(i, s); });
    Recorre(256, [](int i, QString& s) { ZCTransaccionInfo::GetMimeSourceIcos(i, s); });
    Recorre(256, [](int i, QString& s) { ZCCarpetaCompartida::GetMimeSourceIcos(i, s); });
    Recorre(2, [](int i, QString& s) { ZCSitio::GetMimeSourceIcos(i, s); });
    // There is a single icon and no index, so one pass is enough to reuse the checks.
    Recorre(1, [](int, QString& s) { s = ZCSitio::GetServerMimeSourceIcos(); });
    Recorre(
        5, [](int i, QString& s) { ZSysInfo::GetMimeSourceIcos(ZSysInfo::ePlatform(i - 1), s); }, 24);
    // When no file has the exact name, QImage tries the suffixes of the formats it can read.
    for (const char* cuenta : {"supervisor", "desconfiar", "normal"}) // named without an extension
        QVERIFY(!QImage(QStringLiteral(":/Resources/au_") + cuenta).isNull());
}

QTEST_GUILESS_MAIN(TestIconos)
#include "tst_iconos.moc"
