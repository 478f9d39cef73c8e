/*
 * Builds reports by code, prints them to PDF and compares the text read back with what is worked
 * out independently. dicenLoQueHay and ningunTextoSePierde draw their layouts from seeds, while
 * the other two tests use fixed ones. initTestCase loads the lines once into m_registros, from
 * which the reports take their records and dicenLoQueHay its expected sums. PonSeccion makes
 * sections with one control, and Impreso prints a report of a single record to uno.pdf, which
 * loQueNoCabeSeVe then opens again for the positions of the words.
 */
#include "core/kinds/AgrupamientoInforme.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Informe.h"
#include "core/model/ZCMapCaja.h"
#include "tests/clientgui/reports/BancoInformes.h"
#include "tests/core/values/Semillas.h"

#include <algorithm>
#include <random>

/// Reports of any make over the same records, read back and compared with a plain loop.
class tst_informes_azar : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void dicenLoQueHay();
    void unaCartaSigueEnOtraPagina();
    void ningunTextoSePierde();
    void loQueNoCabeSeVe_data();
    void loQueNoCabeSeVe();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// A report of one record, as text.
    QString Impreso(const ZCMapObjeto* informe)
    {
        // release() hands the new record over to the list. The first entry of m_registros is used,
        // so initTestCase must have filled it; a failed print gives a null string, which has no
        // text to match.
        ZCProcesadorListaClient lista(m_cliente->NuevaFicha("LINEAS").release());
        ZCTabladir una;
        una.Add(m_registros.first().n);
        lista.SetTabladir(una);
        const QString ruta = Ruta("uno.pdf");
        return ImprimeInforme(&lista, informe, {DestinoInforme::Fichero, nullptr, ruta, true}, nullptr) ? Texto(ruta)
                                                                                                        : QString();
    }

    // What the plain loop needs of one line, fetched beforehand so that the expected result does
    // not come from the report engine. The index of grupo and visto is that of campos: 0 for #IVA,
    // 1 for the family, 2 for the customer.
    struct Registro
    {
        zdir n;
        // Invoice and line as in "12x3", the same text that the detail formulas build between <L
        // or <V and >.
        QString marca;
        int cantidad;
        // Whole cents, so that long sums stay exact and compare as text.
        qint64 centimos;
        QString grupo[3]; ///< as texts that sort like their values
        QString visto[3]; ///< as they are printed
    };
    QVector<Registro> m_registros;
};

// One field to group by: the formula that the grouping uses, and the one with which its header
// prints the value as text.
struct CampoDeGrupo
{
    const char* formula;
    const char* texto;
};
// The order is tied to the indexes of Registro::grupo and Registro::visto; a new field needs its
// place in all three.
static const CampoDeGrupo campos[] = {{"#IVA", "toText(#IVA)"},
                                      {"#ARTICULO.FAMILIA", "#ARTICULO.FAMILIA"},
                                      {"#FACTURA.CLIENTE", "toText(#FACTURA.CLIENTE)"}};

void tst_informes_azar::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // Family and customer are looked up through these tables rather than through formulas such as
    // #ARTICULO.FAMILIA, which are part of what is being tested.
    QHash<QString, QString> familias;
    for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
        familias.insert(articulo.Texto("ID"), articulo.Texto("FAMILIA"));
    QHash<QString, QString> clientes;
    for (Ficha& factura : m_otro->Lee("FACTURAS", "ID"))
        clientes.insert(factura.Texto("ID"), factura.Texto("CLIENTE"));
    for (Ficha& linea : m_otro->Lee("LINEAS", "ID")) {
        const QString factura = linea.Texto("FACTURA");
        const QString iva = QString::number(linea.Numero("IVA").toDouble());
        const QString cliente = clientes.value(factura).trimmed();
        Registro r;
        r.n = linea.GetRegistro().GetDir();
        r.marca = factura.trimmed() + "x" + linea.Texto("ID").trimmed();
        r.cantidad = int(linea.Numero("CANTIDAD").toDouble());
        // Rounded and not cut: 0.29 * 100 is 28.999999999999996 as a double and would lose a cent.
        r.centimos = qRound64(linea.Numero("IMPORTE").toDouble() * 100);
        r.visto[0] = iva;
        r.visto[1] = familias.value(linea.Texto("ARTICULO"));
        r.visto[2] = cliente;
        // As text "21" comes before "4"; padded to "00021" and "00004" they sort like the numbers.
        // This holds for whole numbers that are not negative and fit the width.
        r.grupo[0] = iva.rightJustified(5, '0');
        r.grupo[1] = r.visto[1];
        r.grupo[2] = cliente.rightJustified(8, '0');
        m_registros << r;
    }
    // With few records the random reports would have hardly any groups or page breaks to check.
    QVERIFY(m_registros.size() > 50);
}

static ZCMapObjeto* PonSeccion(ZCMapObjeto* informe, EMITipoSeccionInforme tipo, const QString& formula,
                               const char* grupo = "")
{
    QList<ZCMapObjeto*> hechas;
    // A detail section that has no control yet is filled before another is made, so no empty one
    // stays in front. A second call for a detail finds the first one occupied and creates its own.
    // && keeps first() from being called when the search finds nothing.
    ZCMapObjeto* seccion = tipo == secDetalle && BuscaSeccionesInforme(informe, tipo, hechas, {}) &&
                                   !hechas.first()->GetNumeroObjetos(moControlInforme)
                               ? hechas.first()
                               : CreaSeccionInforme(informe, tipo, ZCIdentificadorPrimario(grupo));
    SetAnchoSeccionInforme(seccion, 700);
    SetAltoSeccionInforme(seccion, 20);
    // The only control that the section gets here; callers who change it later fetch it as number
    // 0.
    ZCMapObjeto* control = seccion->NewObjeto(moControlInforme);
    SetAnchoControlInforme(control, 700);
    SetAltoControlInforme(control, 18);
    SetContenidoControlInforme(control, ZCFormula(formula));
    return seccion;
}

void tst_informes_azar::dicenLoQueHay()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("prueba.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    for (const uint semilla : Semillas(25)) {
        // All draws come from this generator in order, so a seed repeats its report. A draw added
        // or removed in the middle changes everything that follows for the same seed. The order
        // given by std::shuffle may also differ between standard libraries.
        std::mt19937 azar{semilla};
        // From 0 to n - 1, so elige(2) is a coin and elige(3) is nonzero two times in three.
        const auto elige = [&](int n) { return int(azar() % unsigned(n)); };
        const QByteArray id = "AZAR" + QByteArray::number(semilla);
        ZCMapObjeto* informe = Nuevo(caja, moInforme, id.constData(), "Azar", Busca(caja, moTabla, "LINEAS"));
        SetMargenInforme(informe, marFijo);
        SetMargenSuperiorInforme(informe, 50 + elige(300));
        SetMargenInferiorInforme(informe, 50 + elige(300));
        SetMargenIzquierdoInforme(informe, 50);
        SetMargenDerechoInforme(informe, 50);

        // Groupings with what they add up to, and whether they have header and footer.
        QVector<int> grupos;
        // Each field joins with even chance and at a random place, which gives any subset in any
        // nesting. With 0 already in, inserting 1 at place 0 makes {1, 0}: family outside, #IVA
        // inside.
        for (int i = 0; i < 3; ++i) {
            if (elige(2))
                grupos.insert(elige(grupos.size() + 1), i);
        }
        // Takes the level of the grouping, not the index of the field. For seed 7 levels 0 and 1
        // ascend and level 2 descends, as 9 is divisible by 3.
        const auto baja = [semilla](int grupo) { return (semilla + uint(grupo)) % 3 == 0; };
        QVector<bool> cabeceras;
        QVector<bool> pies;
        for (int g = 0; g < grupos.size(); ++g) {
            const QByteArray grupo = "G" + QByteArray::number(g);
            const QByteArray suma = "S" + QByteArray::number(g);
            const CampoDeGrupo& campo = campos[grupos[g]];
            ZCMapObjeto* objeto = Nuevo(informe, moAgrupamientoInforme, grupo.constData(), "Grupo");
            SetCampoAgrupamientoInforme(objeto, Formula(campo.formula));
            SetOrdenAgrupamientoInforme(objeto, baja(g) ? ordDescendente : ordAscendente);
            // Each level has its own sum, S0, S1 and so on, in a variable and a calculation of the
            // same name; the calculation starts again with the group of its level.
            PonVariable(informe, suma.constData(), tvNumerico, 2);
            ZCMapObjeto* calculo = Nuevo(informe, moCalculoInforme, suma.constData(), "Suma");
            SetFormulaCalculoInforme(calculo, Formula("#IMPORTE"));
            SetVariableCalculoInforme(calculo, Id(suma.constData()));
            SetReiniciarAgrupamientoCalculoInforme(calculo, Id(grupo.constData()));
            cabeceras << elige(3);
            pies << elige(3);
            // The header prints the sum of its whole group, although it stands before the records
            // that make it up: <G0:21=1500> for 15.00 under the value 21.
            if (cabeceras[g])
                PonSeccion(informe, secCabeceraDeAgrupamiento,
                           QString("\"<G%1:\"+%2+\"=\"+toText(round(S%1*100,0))+\">\"").arg(g).arg(campo.texto),
                           grupo.constData());
            if (pies[g])
                PonSeccion(informe, secPieDeAgrupamiento, QString("\"<S%1:\"+toText(round(S%1*100,0))+\">\"").arg(g),
                           grupo.constData());
        }
        PonVariable(informe, "T", tvNumerico, 2);
        // Has no grouping to restart it, so it runs over the whole report.
        ZCMapObjeto* total = Nuevo(informe, moCalculoInforme, "T", "Total");
        SetFormulaCalculoInforme(total, Formula("#IMPORTE"));
        SetVariableCalculoInforme(total, Id("T"));
        // The report header must already show the final total, the same as the footer.
        for (const EMITipoSeccionInforme tipo : {secCabeceraDeInforme, secPieDeInforme})
            PonSeccion(informe, tipo, "\"<T:\"+toText(round(T*100,0))+\">\"");
        // What is carried forward: of all, or of a group.
        const bool deTodo = grupos.isEmpty() || semilla % 2;
        const QString sigue = QString("toText(round(%1*100,0))+\"]\"").arg(deTodo ? "T" : "S0");
        const int cabecerasPagina = elige(3);
        // Up to two equal sections. Their sums stand in square brackets, so that the search for
        // marks in <> passes over them.
        for (int i = 0; i < cabecerasPagina; ++i)
            PonSeccion(informe, secCabeceraDePagina, "\"arriba [\"+" + sigue);
        const int piesPagina = elige(3);
        for (int i = 0; i < piesPagina; ++i)
            PonSeccion(informe, secPieDePagina, "\"abajo [\"+" + sigue);

        // A detail that may grow and split, one that is seen only sometimes, and breaks between pages.
        const bool largo = elige(2);
        // The long form repeats "palabra larga " twelve times per unit: a quantity of 3 makes 36
        // copies, and one of 0 none. The mark comes last, so in a split detail it lands on the
        // page where the text ends.
        ZCMapObjeto* detalle = PonSeccion(informe, secDetalle,
                                          largo ? "replace(padLeft(\"\",#CANTIDAD*12,\"x\"),\"x\",\"palabra larga "
                                                  "\")+\"<L\"+#FACTURA.ID+\"x\"+#ID+\">\""
                                                : "\"<L\"+#FACTURA.ID+\"x\"+#ID+\">\"");
        if (largo) {
            // Section and control get their permission to split separately, so all four
            // combinations occur; the text has to be complete in each of them.
            SetPuedePartirseSeccionInforme(detalle, elige(4));
            ZCMapObjeto* control = GetSubObjeto(detalle, moControlInforme, 0);
            SetMultilineaControlInforme(control, true);
            SetAlturaVariableControlInforme(control, true);
            SetPuedePartirseControlInforme(control, elige(4));
        }
        // One report in three breaks pages at lines of one quantity from 1 to 12; in the others no
        // break is set.
        const int salto = elige(3) ? 0 : 1 + elige(12);
        if (salto)
            SetSaltoDePaginaSeccionInforme(detalle, ZCFormula(QString("#CANTIDAD=%1").arg(salto)));
        // The second detail shows for quantities above this limit, and the loop further down
        // applies the same condition to expect its <V mark.
        const int minimo = elige(15);
        SetVisibleSeccionInforme(PonSeccion(informe, secDetalle, "\"<V\"+#FACTURA.ID+\"x\"+#ID+\">\""),
                                 ZCFormula(QString("#CANTIDAD>%1").arg(minimo)));

        QVector<Registro> registros = m_registros;
        // The records reach the report unsorted, so that it has to do the ordering itself.
        std::shuffle(registros.begin(), registros.end(), azar);
        registros.resize(1 + elige(60));
        auto lista = std::make_unique<ZCProcesadorListaClient>(m_cliente->NuevaFicha("LINEAS").release());
        ZCTabladir dirs;
        for (const Registro& r : qAsConst(registros))
            dirs.Add(r.n);
        lista->SetTabladir(dirs);

        // The same by a plain loop.
        std::stable_sort(registros.begin(), registros.end(), [&](const Registro& a, const Registro& b) {
            for (const int g : grupos) {
                // The keys differ here, so comparing with != simply turns the order round for a
                // descending level. g is the field, and indexOf gives back the level that baja
                // needs.
                if (a.grupo[g] != b.grupo[g])
                    return (a.grupo[g] < b.grupo[g]) != baja(grupos.indexOf(g));
            }
            return false;
        });
        // The empty first entry keeps the place of the report header, whose total is known after
        // the last record.
        QStringList esperado{""};
        QVector<qint64> sumas(grupos.size());
        QVector<int> abiertas(grupos.size()); // where their headers stand
        qint64 todo = 0;
        // Ends the levels from the innermost out to desde, the order in which footers print. The
        // header was added without its sum, and now gets it at the place noted in abiertas:
        // "<G0:21" becomes "<G0:21=1500>".
        const auto cierra = [&](int desde) {
            for (int g = grupos.size(); g-- > desde;) {
                if (cabeceras[g])
                    esperado[abiertas[g]] += QString("=%1>").arg(sumas[g]);
                if (pies[g])
                    esperado << QString("<S%1:%2>").arg(g).arg(sumas[g]);
            }
        };
        for (int i = 0; i < registros.size(); ++i) {
            const Registro& r = registros.at(i);
            int desde = 0;
            // Finds the outermost level whose value changes. All levels inside it start again too,
            // even if their own value is the same. If nothing changes, desde equals the number of
            // levels and no group is closed or opened; the first record opens them all.
            while (i > 0 && desde < grupos.size() && r.grupo[grupos[desde]] == registros.at(i - 1).grupo[grupos[desde]])
                ++desde;
            if (i > 0)
                cierra(desde);
            for (int g = desde; g < grupos.size(); ++g) {
                // Has to come after cierra, which still needs the sum and the header place of the
                // group that ends.
                sumas[g] = 0;
                abiertas[g] = esperado.size();
                if (cabeceras[g])
                    esperado << QString("<G%1:%2").arg(g).arg(r.visto[grupos[g]]);
            }
            for (qint64& suma : sumas)
                suma += r.centimos;
            todo += r.centimos;
            esperado << "<L" + r.marca + ">";
            if (r.cantidad > minimo)
                esperado << "<V" + r.marca + ">";
        }
        cierra(0);
        esperado.first() = QString("<T:%1>").arg(todo);
        // The footer repeats the header entry, so this must follow the line that fills it in.
        esperado << esperado.first();

        const QString ruta = Ruta("azar.pdf");
        QVERIFY(ImprimeInforme(lista.get(), informe, {DestinoInforme::Fichero, nullptr, ruta, true}, nullptr));
        const QString texto = Texto(ruta);
        QStringList leido;
        static const QRegularExpression marca("<[^>]*>");
        // A long line may be wrapped in the middle of a mark, so white space inside it is taken
        // out before comparing.
        for (auto i = marca.globalMatch(texto); i.hasNext();)
            leido << i.next().captured().remove(QRegularExpression("\\s"));
        // Put on both sides of the comparisons, it makes a failure name the seed that repeats it.
        const QString cual = QString("Semilla %1\n").arg(semilla);
        QCOMPARE(cual + leido.join('\n'), cual + esperado.join('\n'));
        // A detail split between pages could lose or repeat words and still print its mark, so the
        // words are counted as well. Negative quantities count as none, as in the formula.
        if (largo) {
            int palabras = 0;
            for (const Registro& r : qAsConst(registros))
                palabras += qMax(0, r.cantidad) * 12;
            QCOMPARE(cual + QString::number(texto.count("palabra")), cual + QString::number(palabras));
        }
        // Each page ends with a form feed in the extracted text, so their number is that of the
        // pages.
        const int paginas = texto.count('\f');
        QCOMPARE(texto.count("arriba"), paginas * cabecerasPagina);
        QCOMPARE(texto.count("abajo"), paginas * piesPagina);
        // Each page goes on with the sum under which the one before has ended: that of what people have read so far.
        const auto llevado = [](const QString& hoja, const char* donde) {
            return QRegularExpression(QString("%1 \\[(-?\\d+)\\]").arg(donde)).match(hoja).captured(1);
        };
        // Nothing has been added up before the first page, so its header must carry 0.
        QString antes = "0";
        qint64 leidos = 0;
        for (const QString& hoja : texto.split('\f', Qt::SkipEmptyParts)) {
            // The footer tells with which sum a page ends; without one there is nothing to
            // compare.
            if (!piesPagina)
                break;
            if (cabecerasPagina)
                QCOMPARE(cual + llevado(hoja, "arriba"), cual + antes);
            antes = llevado(hoja, "abajo");
            for (const Registro& r : qAsConst(registros))
                leidos += QString(hoja).remove(' ').contains("<L" + r.marca + ">") ? r.centimos : 0;
            // Left out for group sums, which start again along the way, and for long details,
            // which may stand on two pages while their mark is on one.
            if (deTodo && !largo)
                QCOMPARE(cual + antes, cual + QString::number(leidos));
        }
        QCOMPARE(m_mensajes, QStringList());
        // The list goes before the report that it was printed with, and the report before the next
        // seed makes its own.
        lista.reset();
        caja->DeleteObjeto(informe);
    }
}

/// Of a letter that is longer than a page every line is printed once, whatever stands around it.
void tst_informes_azar::unaCartaSigueEnOtraPagina()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("carta.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* informe = Nuevo(caja, moInforme, "CARTA", "Carta", Busca(caja, moTabla, "LINEAS"));
    // The section keeps the height of 20 given by PonSeccion, while the controls below reach down
    // to 63 even before the letter grows: it has to stretch by itself.
    ZCMapObjeto* detalle = PonSeccion(informe, secDetalle, "\"arriba\"");
    ZCMapObjeto* texto = detalle->NewObjeto(moControlInforme);
    SetTipoControlInforme(texto, tciTextoEnriquecido);
    SetYControlInforme(texto, 20);
    SetAnchoControlInforme(texto, 700);
    SetAltoControlInforme(texto, 20);
    SetAlturaVariableControlInforme(texto, true);
    QString carta;
    QStringList esperadas;
    // The paragraphs are numbered, so one that is lost, doubled or out of place shows in the
    // comparison.
    for (int i = 1; i <= 400; ++i) {
        carta += QString("<p>parrafo%1</p>").arg(i);
        esperadas << QString("parrafo%1").arg(i);
    }
    SetCampoObjetoTextoControlInforme(texto, ZCFormula('"' + carta + '"'));
    ZCMapObjeto* debajo = detalle->NewObjeto(moControlInforme);
    // Just under the designed bottom of the letter, at 40. Once the letter grows, this text has to
    // move down behind its last line.
    SetYControlInforme(debajo, 45);
    SetAnchoControlInforme(debajo, 700);
    SetAltoControlInforme(debajo, 18);
    SetContenidoControlInforme(debajo, ZCFormula("\"abajo\""));
    // A section that must not split still has to go on over several pages here, since no single
    // page can hold it.
    for (const bool seParte : {false, true}) {
        SetPuedePartirseSeccionInforme(detalle, seParte);
        const QString pdf = Impreso(informe);
        QVERIFY(pdf.count('\f') > 5);
        // \s also matches form feeds, so words are separated across pages too. The count of pages
        // above makes sure that there are words to take from the list.
        QStringList leido = pdf.split(QRegularExpression("\\s+"), Qt::SkipEmptyParts);
        QCOMPARE(leido.takeFirst(), QString("arriba"));
        QCOMPARE(leido.takeLast(), QString("abajo"));
        QCOMPARE(leido, esperadas);
    }
}

/// Texts of any length, one below the other or side by side, in a section that may be higher than its page.
void tst_informes_azar::ningunTextoSePierde()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("textos.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    for (const uint semilla : Semillas(25)) {
        std::mt19937 azar{semilla};
        const auto elige = [&](int n) { return int(azar() % unsigned(n)); };
        ZCMapObjeto* informe = Nuevo(caja, moInforme, "TEXTOS", "Textos", Busca(caja, moTabla, "LINEAS"));
        if (elige(2)) {
            // Every fourth seed gets a header too high for a page, and the texts of the detail
            // must come out even then.
            const int lineas = semilla % 4 ? 1 : 200; // more than a page has
            ZCMapObjeto* cabecera =
                PonSeccion(informe, secCabeceraDePagina, '"' + QString("arriba\n").repeated(lineas) + '"');
            SetMultilineaControlInforme(GetSubObjeto(cabecera, moControlInforme, 0), true);
            SetAlturaVariableControlInforme(GetSubObjeto(cabecera, moControlInforme, 0), true);
        }
        ZCMapObjeto* detalle = PonSeccion(informe, secDetalle, "\"fijo\"");
        SetPuedePartirseSeccionInforme(detalle, elige(2));
        // One report in three has a figure from 100 to 1399 high. An A4 page measures about 1169
        // in the same hundredths of an inch, so the figure may be higher than the page.
        if (elige(3) == 0) {
            ZCMapObjeto* marco = detalle->NewObjeto(moControlInforme);
            SetTipoControlInforme(marco, tciFigura);
            SetAnchoControlInforme(marco, 700);
            SetAltoControlInforme(marco, 100 + elige(1300));
        }
        QStringList esperadas;
        int y = elige(2) ? 20 : elige(400);
        for (int i = 1 + elige(7); i > 0; --i) {
            ZCMapObjeto* texto = detalle->NewObjeto(moControlInforme);
            const bool aMedias = elige(3) == 0;
            // A text of half the width goes to the left or the right half; a full one starts at 0,
            // as it would not fit beside another.
            SetXControlInforme(texto, aMedias && elige(2) ? 350 : 0);
            SetYControlInforme(texto, y);
            SetAnchoControlInforme(texto, aMedias ? 350 : 700);
            SetAltoControlInforme(texto, 18);
            SetMultilineaControlInforme(texto, true);
            SetAlturaVariableControlInforme(texto, true);
            SetPuedePartirseControlInforme(texto, elige(2));
            if (elige(4) == 0)
                SetTipoControlInforme(texto, tciTextoEnriquecido);
            QStringList frases;
            // Up to 30 lines or up to 110, so that short texts and ones longer than a page are
            // mixed.
            for (int frase = 1 + elige(elige(2) ? 30 : 110); frase > 0; --frase)
                frases << QString("f%1x%2x").arg(i).arg(frase);
            esperadas << frases;
            SetContenidoControlInforme(texto, ZCFormula('"' + frases.join("\n") + '"'));
            // Between 0 and 29 are left below the designed 18, so the texts do not overlap until
            // they grow.
            y += 18 + elige(30);
        }
        SetAltoSeccionInforme(detalle, y);
        static const QRegularExpression marca("f\\d+x\\d+x");
        QStringList leidas;
        for (auto i = marca.globalMatch(Impreso(informe)); i.hasNext();)
            leidas << i.next().captured();
        // Neighbouring texts may be read in another order than they were made, so both lists are
        // sorted. As sorted lists they still differ if a line is missing or printed twice.
        leidas.sort();
        esperadas.sort();
        const QString cual = QString("Semilla %1\n").arg(semilla);
        QCOMPARE(cual + leidas.join(' '), cual + esperadas.join(' '));
        caja->DeleteObjeto(informe);
    }
}

void tst_informes_azar::loQueNoCabeSeVe_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QRect>("sitio"); // in hundredths of an inch
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("impreso");
    // High enough for two lines. The notes of two lines fit whole, and those of four end in an
    // ellipsis after the second.
    const QRect nota(0, 0, 300, 45);
    QTest::newRow("plain notes in a rich text") << int(tciTextoEnriquecido) << nota << "Dos cajas\npesa < 20 kg"
                                                << "Dos cajas pesa < 20 kg";
    QTest::newRow("rich notes") << int(tciTextoEnriquecido) << nota << "Dos <b>cajas</b> &lt; 20 kg"
                                << "Dos cajas < 20 kg";
    QTest::newRow("thanks below notes") << int(tciTextoEnriquecido) << nota << "Dos cajas\n<b>Gracias</b>"
                                        << "Dos cajas Gracias";
    QTest::newRow("a long note") << int(tciTexto) << nota << "uno\ndos\ntres\ncuatro" << QString::fromUtf8("uno dos…");
    QTest::newRow("a rich one") << int(tciTextoEnriquecido) << nota << "uno\ndos\ntres\ncuatro"
                                << QString::fromUtf8("uno dos…");
    QTest::newRow("a number") << int(tciTexto) << QRect(0, 0, 45, 18) << "12345,67"
                              << "12345,67";
    // A number that does not fit becomes ### and is not cut, as its first digits would read like
    // another amount. The row before has the same width and a number that fits.
    QTest::newRow("a longer one") << int(tciTexto) << QRect(0, 0, 45, 18) << "1234567890,12"
                                  << "###";
    QTest::newRow("with its currency") << int(tciTexto) << QRect(0, 0, 62, 18) << QString::fromUtf8("12345,67 €")
                                       << QString::fromUtf8("12345,67 €");
    // Dates are dropped whole: the ellipsis follows the last complete one. The next row asks the
    // same of numbers separated by tabs.
    QTest::newRow("some days") << int(tciTexto) << QRect(0, 0, 160, 45)
                               << "01/02/2026 03/02/2026 05/02/2026 07/02/2026 09/02/2026"
                               << QString::fromUtf8("01/02/2026 03/02/2026 …");
    QTest::newRow("some from a sheet") << int(tciTexto) << QRect(0, 0, 100, 18) << "1001\t1002\t1003\t1004\t1005\t1006"
                                       << QString::fromUtf8("1001 1002 …");
    // With the left margin of 40 this box ends at 890, beyond the 827 of an A4 page, yet the
    // number must be printed whole and inside.
    QTest::newRow("across the edge") << int(tciTexto) << QRect(740, 0, 110, 18) << "12345,67"
                                     << "12345,67";
}

void tst_informes_azar::loQueNoCabeSeVe()
{
    QFETCH(int, tipo);
    QFETCH(QRect, sitio);
    QFETCH(QString, texto);
    QFETCH(QString, impreso);
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("notas.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* informe = Nuevo(caja, moInforme, "NOTAS", "Notas", Busca(caja, moTabla, "LINEAS"));
    SetMargenInforme(informe, marFijo);
    SetMargenIzquierdoInforme(informe, 40);
    ZCMapObjeto* control = GetSubObjeto(PonSeccion(informe, secDetalle, '"' + texto + '"'), moControlInforme, 0);
    // PonSeccion has made a control with its content and a default size; type, place and size are
    // then replaced by those of the row.
    SetTipoControlInforme(control, EMITipoControlInforme(tipo));
    SetXControlInforme(control, sitio.x());
    SetAnchoControlInforme(control, sitio.width());
    SetAltoControlInforme(control, sitio.height());
    SetMultilineaControlInforme(control, true);
    // A box that starts away from the edge is aligned right, which pushes its text to the side
    // that leaves the page.
    SetAlineamientoHorizontalControlInforme(control, sitio.x() > 0 ? ahDerecha : ahIzquierda);
    // simplified() turns line breaks into single spaces, so the expected texts are written on one
    // line.
    QCOMPARE(Impreso(informe).simplified(), impreso);
    // In points, the unit of the word positions: 210 mm are 595.3, rounded up.
    constexpr int anchoDeA4 = 596;
    // Reads the file that Impreso has just written, so the name must stay the same in both places.
    for (const Palabra& palabra : Palabras(Ruta("uno.pdf")))
        QVERIFY(palabra.sitio.right() < anchoDeA4);
}

QTEST_MAIN(tst_informes_azar)
#include "tst_informes_azar.moc"
