/*
 * Tests one server with two clients that are driven at random, and does the bookkeeping again from
 * the stored records before and after. The program has two roles: as the test it starts the
 * clients through Manos and waits for them, and in a process that belongs to Manos, main runs the
 * client instead. There the startup function has already told the hands what to type and to call
 * SabeLoQueHace. The server is shared by all seeds, so each run goes on with the records that the
 * last one left.
 */
#include "examples/ribera/Sesion.h"
#include "tests/core/values/Semillas.h"
#include "tests/programs/Manos.h"
#include "tests/programs/zclient/ClienteObservado.h"

#include <cmath>
#include <map>

/// Two people press anything in the clients of one server. Neither program ends or stands still, and afterwards the
/// records agree.
class tst_azar_cliente : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void losRegistrosCuadran_data();
    void losRegistrosCuadran();

private:
    QTemporaryDir m_carpeta;
    std::unique_ptr<ClienteRibera> m_ribera;
};

void tst_azar_cliente::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

// Also used for percentages and quantities, which then count in hundredths: 7.5 gives 750.
// Rounding is needed because a double can fall just short, as 0.29 * 100 does of 29.
static qint64 Centimos(const Ficha& ficha, const char* campo)
{
    return std::llround(ficha.Numero(campo).toDouble() * 100);
}
// `centesimas` are hundredths of a percent, so 2100 is 21 %. Halves are rounded away from zero:
// 1050 at 2100 is 220.5 and gives 221, and -1050 gives -221. It works on the absolute value
// because integer division cuts towards zero.
static qint64 PorCiento(qint64 importe, qint64 centesimas)
{
    return (std::abs(importe * centesimas) + 5000) / 10000 * (importe * centesimas < 0 ? -1 : 1);
}

/// Sums that are made here, in whole cents, against those that the records keep. Empty when all are right.
static QStringList NoCuadran(const Sesion& sesion)
{
    using Sumas = std::map<QString, qint64>;
    QStringList mal;
    const auto compara = [&](const char* que, const Ficha& ficha, const char* campo, qint64 suma) {
        if (Centimos(ficha, campo) != suma)
            mal += QStringLiteral("%1 %2: %3 is %4, not %5")
                       .arg(que, ficha.Texto("ID"), campo, ficha.Texto(campo))
                       .arg(double(suma) / 100);
    };
    /// What belongs to a record that is not there. `suyas` has an entry for each that something belongs to.
    const auto sinDueno = [&](const char* que, const char* tabla, const Sumas& suyas) {
        // A link with either of these values points to nothing and is no error.
        QSet<QString> hay{"", "0"}; // what an empty link holds
        for (const Ficha& ficha : sesion.Lee(tabla, "ID"))
            hay += ficha.Texto("ID");
        for (const auto& [id, suma] : suyas)
            if (!hay.contains(id))
                mal += QStringLiteral("%1 of %2 %3, which is not there").arg(que, tabla, id);
    };
    Sumas bases, cuotas, cobros, facturado, cobrado, unidades;
    std::map<std::pair<QString, qint64>, qint64> porTipo;
    for (const Ficha& linea : sesion.Lee("LINEAS", "ID")) {
        const qint64 bruto = Centimos(linea, "PRECIO") * linea.Texto("CANTIDAD").toInt();
        // The discount is taken off as what remains to be paid: 3 pieces at 4.50 with 7.5 % off
        // are 1350 * 9250 / 10000 = 1248.75, so 1249 cents.
        const qint64 importe = PorCiento(bruto, 10000 - Centimos(linea, "DESCUENTO"));
        bases[linea.Texto("FACTURA")] += importe;
        // Tax is rounded once for each rate of an invoice, not for each line. Two lines of 105
        // cents at 10 % make 21 on their sum of 210, but would make 11 + 11 = 22 if rounded
        // singly.
        porTipo[{linea.Texto("FACTURA"), Centimos(linea, "IVA")}] += importe;
        // Only lines that have been served take units out of stock. Quantities are in hundredths
        // here, like the movements that are added further down.
        if (linea.Texto("SERVIDA") == "1")
            unidades[linea.Texto("ARTICULO")] -= Centimos(linea, "CANTIDAD");
    }
    for (const auto& [tipo, base] : porTipo)
        cuotas[tipo.first] += PorCiento(base, tipo.second);
    for (const Ficha& cobro : sesion.Lee("COBROS", "ID"))
        cobros[cobro.Texto("FACTURA")] += Centimos(cobro, "IMPORTE");
    sinDueno("lines", "FACTURAS", bases);
    sinDueno("payments", "FACTURAS", cobros);
    std::map<QString, QList<int>> numeros; // of each year
    for (const Ficha& factura : sesion.Lee("FACTURAS", "ID")) {
        const QString id = factura.Texto("ID"), numero = factura.Texto("NUMERO");
        // An invoice without lines or payments has no entry yet; asking for it makes one of 0,
        // which is what the record must then say.
        compara("factura", factura, "BASE", bases[id]);
        compara("factura", factura, "CUOTA", cuotas[id]);
        compara("factura", factura, "COBRADO", cobros[id]);
        // Payments count for the customer whatever the state of the invoice. As this makes an
        // entry even for a sum of 0, the later check also finds invoices whose customer is gone.
        cobrado[factura.Texto("CLIENTE")] += cobros[id];
        // Only these invoices count as billed and must have a number. "2026-0070" goes into the
        // list of 2026 as 70.
        if (factura.Texto("ESTADO") == "E") {
            facturado[factura.Texto("CLIENTE")] += bases[id] + cuotas[id];
            numeros[numero.section('-', 0, 0)] += numero.section('-', 1).toInt();
        }
    }
    for (auto& [ano, suyos] : numeros) {
        std::sort(suyos.begin(), suyos.end());
        // The numbers of a year may begin anywhere but must have no gap and no repeat. The count
        // alone is not enough: 70, 71, 71, 73 spans four numbers and has four entries, and only
        // the equal neighbours give it away.
        if (suyos.last() - suyos.first() + 1 != suyos.size() ||
            std::adjacent_find(suyos.begin(), suyos.end()) != suyos.end())
            mal += "the numbers of " + ano;
    }
    sinDueno("invoices", "CLIENTES", cobrado);
    for (const Ficha& cliente : sesion.Lee("CLIENTES", "ID")) {
        compara("cliente", cliente, "FACTURADO", facturado[cliente.Texto("ID")]);
        compara("cliente", cliente, "COBRADO", cobrado[cliente.Texto("ID")]);
    }
    for (const Ficha& movimiento : sesion.Lee("MOVIMIENTOS", "ID"))
        unidades[movimiento.Texto("ARTICULO")] += Centimos(movimiento, "UNIDADES");
    // Comes after the movements have been added, so that lines and movements are both searched for
    // articles that are not there.
    sinDueno("units", "ARTICULOS", unidades);
    for (const Ficha& articulo : sesion.Lee("ARTICULOS", "ID"))
        compara("artículo", articulo, "EXISTENCIAS", unidades[articulo.Texto("ID")]);
    return mal;
}

void tst_azar_cliente::losRegistrosCuadran_data() { PonSemillas(1); }

void tst_azar_cliente::losRegistrosCuadran()
{
    QFETCH(uint, semilla);
    const int pasos = EsPruebaLarga() ? 1000 : 150;
    // Shows that the records agree beforehand, so a difference at the end comes from this run.
    QCOMPARE(NoCuadran(Sesion(m_ribera->GetAcceso())).join('|'), QString());
    const Acceso& acceso = m_ribera->GetAcceso();
    QUrl url(acceso.url);
    url.setUserName(acceso.usuario);
    // The password is taken literally, so a percent sign in it is not read as an escape; the whole
    // address is encoded when it is written out.
    url.setPassword(acceso.password, QUrl::DecodedMode);
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    entorno.insert("ZCLIENT_DIRECCION", url.toString(QUrl::FullyEncoded));
    // Both are started before either is waited for, so that they work at the same time. Seed 3
    // gives them 6 and 7, seed 4 gives 8 and 9, so no two clients share one.
    std::unique_ptr<QProcess> clientes[2];
    for (uint i = 0; i < 2; ++i)
        clientes[i] =
            Manos::Pon(semilla * 2 + i, pasos, m_carpeta.filePath(QStringLiteral("%1.%2").arg(semilla).arg(i)), entorno,
                       {"/loginLocale=es_ES"});
    // Both clients are waited for before the verdict, so a failure tells about both, and neither
    // still writes when the records are read again.
    QString mal;
    for (const auto& cliente : clientes)
        mal += Manos::Espera(*cliente);
    QVERIFY2(mal.isEmpty(), qPrintable(mal));
    QCOMPARE(NoCuadran(Sesion(m_ribera->GetAcceso())).join('|'), QString());
}

/// Without what people know by heart hardly anything would be stored: fields get values that are some, and a line its
/// article. Then the button that leads on.
static void SabeLoQueHace(Manos& manos, QWidget* ventana)
{
    static const QHash<QString, QStringList> sabido{{"CLIENTE_NAME", {"Bar La", "Hotel Los", "Alimentación"}},
                                                    {"ARTICULO_NAME", {"Café Kenia", "Té verde"}},
                                                    {"FACTURA_NUMERO", {"2026-0070", "2026-0071"}},
                                                    {"UNIDADES", {"5", "-2"}},
                                                    {"IMPORTE", {"0,01", "12,50", "100"}},
                                                    {"DESCUENTO", {"0", "7,5"}}};
    // Fields are known by their object name; those not in the table are left to chance.
    for (QWidget* campo : Manos::Utiles<QWidget>(ventana))
        if (sabido.contains(campo->objectName()) && manos.Azar(3)) {
            const QString texto = manos.Uno(sabido.value(campo->objectName()));
            manos.Anota("knows '" + texto + "' for " + campo->objectName());
            // Clicks the middle of what can be seen of the field, as part of it may be hidden.
            // Ctrl+A then selects the old text, so that typing replaces it, and Tab leaves the
            // field.
            manos.Clic(campo, campo->visibleRegion().boundingRect().center());
            manos.Tecla(Qt::Key_A, Qt::ControlModifier);
            manos.Teclea(texto);
            manos.Tecla(Qt::Key_Tab, {}, "\t");
        }
    static const QRegularExpression siguen("^(Nueva factura|Aceptar|Emitir|Sí|Cobrar|Añadir)");
    QList<QAbstractButton*> botones;
    // The mark of the shortcut is removed first, or "&Aceptar" would not match an expression that
    // is tied to the beginning.
    for (QAbstractButton* boton : Manos::Utiles<QAbstractButton>(ventana))
        if (boton->text().remove('&').contains(siguen))
            botones.append(boton);
    if (botones.isEmpty())
        return;
    QAbstractButton* boton = manos.Uno(botones);
    manos.Pulsa(QList<QAbstractButton*>{boton});
    if (!boton->text().remove('&').startsWith("Añadir"))
        return;
    manos.Tecla(Qt::Key_Tab, {}, "\t"); // the first column is for scanners
    // Fills two cells in turn, first an article and then a number, for example GRA001 and 12, and
    // Tab moves on after each.
    for (const QStringList& celda : {QStringList{"GRA001", "gra005", "ACC003"}, QStringList{"1", "12", "-3"}}) {
        manos.Teclea(manos.Uno(celda));
        manos.Tecla(Qt::Key_Tab, {}, "\t");
    }
    manos.Tecla(Qt::Key_Return, {}, "\r");
    if (manos.Azar(2))
        manos.Tecla(Qt::Key_Escape);
}

static void EmpiezanLasManos()
{
    // The startup function also runs in the test's own process, which has no hands to set up.
    if (!Manos::SonDeEsteProceso())
        return;
    // The words lack their first letter so that they match with a capital and without one, as in
    // Contraseña and contraseña.
    Manos::Empieza({QRegularExpression("Salir|ontraseña|dioma|Español|English|Desconect|Cerrar sesi"),
                    {"1", "2",     "3",     "12",         "0",      "-1",    "12,50",    "99999999",
                     "a", "ca",    "15/11", "31/12/2026", "hoy",    "lopez", "Prueba",   "ñandú €",
                     "",  "0,005", "1.000", "*",          "GRA001", "Café",  "2026-0071"},
                    &SabeLoQueHace,
                    5});
}
// Qt calls it while the application object is being constructed, so the hands are ready before the
// client handles any events.
Q_COREAPP_STARTUP_FUNCTION(EmpiezanLasManos)

int main(int argc, char** argv)
{
    // Decided before any application object is made. The result of the client goes through
    // Manos::Acaba and becomes the exit code.
    if (Manos::SonDeEsteProceso())
        return Manos::Acaba(ClienteObservado::Atiende(argc, argv));
    // The test has no windows of its own, so a core application is enough.
    const QCoreApplication aplicacion(argc, argv);
    tst_azar_cliente prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_azar_cliente.moc"
