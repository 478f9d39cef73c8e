/*
 * Checks the formula functions from outside: formula texts go through a new calculator, and the
 * plain text of the result, or the last error, is compared with the one expected. Two tables feed
 * casos and errores, and their rows rely on the time zone and language that initTestCase sets
 * first. Other tests compare functions with a slower calculation made here, such as counting days
 * one by one, or with the clock and a temporary file. The last test calls the functions of each
 * folder directly with extreme values and checks result type, error text and time.
 */
#include "core/formula/ArgumentosFormula.h"
#include "core/formula/Funciones.h"
#include "core/formula/TextosFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"
#include "core/values/ZCDecimalPartes.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QtTest>

#include <algorithm>
#include <ctime>
#include <random>
#include <utility>

class tst_funciones : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    // Qt Test runs a slot once for each row that the slot of the same name ending in _data adds,
    // so the two names must change together.
    void casos_data();
    void casos();
    void sinIdioma();
    void ordenDeLetras();
    void errores_data();
    void errores();
    void diasLaborables();
    void repartosExactos();
    void azarYReloj();
    void direcciones();
    void ficheros();
    void valoresHostiles_data();
    void valoresHostiles();
};

// Evaluates with a calculator made for this call, so an error left by an earlier formula cannot be
// taken for one of this. The caller must look at error to know whether the value counts.
static ZCDato Calcula(const QString& formula, QString& error)
{
    ZCCalculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
    const ZCDato valor = calculador.Calcular(ZCFormula(formula));
    error = calculador.GetUltimoError();
    return valor;
}

void tst_funciones::initTestCase()
{
    // A place whose clocks change, and a language with signs of its own.
    qputenv("TZ", "Europe/Madrid");
    // The C library may have read TZ already; tzset makes it read the new value, on which the rows
    // with clock changes depend.
    tzset();
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(QLocale::Spanish, QLocale::Spain);
}

void tst_funciones::casos_data()
{
    QTest::addColumn<QString>("formula");
    QTest::addColumn<QString>("resultado");
    // The formula is also the name of its row, so a failure shows which one it was. The literals
    // hold accents and emoji, hence the explicit UTF-8.
    const auto fila = [](const char* formula, const char* resultado) {
        QTest::newRow(formula) << QString::fromUtf8(formula) << QString::fromUtf8(resultado);
    };

    fila("if(3>2,\"sí\",\"no\")", "sí");
    fila("choose(2,\"alta\",\"baja\")", "baja");
    fila("ifEmpty(\"\",\"sin datos\")", "sin datos");
    fila("ifError(toNumber(\"x\"),0)", "0");
    fila("not(3>2)", "0");
    fila("hasValue(\"\")", "0");
    fila("isOneOf(\"B\",\"A\",\"B\")", "1");
    fila("between(5,1,5)", "1");
    fila("if(0,1,2)", "2");
    // 1/0 stands for any argument that fails. ifError catches it even through choose, and if does
    // not mind it in the branch that is not taken; errores_data has the cases where the failing
    // argument is needed.
    fila("ifError(1/0,7)", "7");
    fila("ifError(choose(1,1/0),7)", "7");
    fila("if(1,2,1/0)", "2");
    // A number finds a text of equal value, 5 and 5.0, while two texts must agree in case, so the
    // next row gives 0.
    fila("isOneOf(5,\"x\",\"5.0\")", "1");
    fila("isOneOf(\"B\",\"b\")", "0");
    fila("between(\"2026-03-15\",\"2026-03-15\",\"2026-03-31\")", "1");

    fila("abs(-5)", "5");
    // Halves go away from zero in round, 2.35 here and -2.35 below, and to the even digit in
    // roundEven, 2.34.
    fila("round(2.345,2)", "2.35");
    fila("roundEven(2.345,2)", "2.34");
    fila("cut(-2.349,2)", "-2.34");
    fila("floor(-2.5)", "-3");
    fila("ceiling(13,12)", "24");
    fila("roundTo(7.53,0.05)", "7.55");
    fila("divide(10,0,-1)", "-1");
    fila("min(3,1,2)", "1");
    fila("max(\"3;7;5\")", "7");
    fila("round(-2.345,2)", "-2.35");
    fila("round(2.5)", "3");
    // Negative decimals round to the left of the point: to hundreds, 1250 is a half and goes to
    // 1300.
    fila("round(1250,-2)", "1300");
    // Asking for 40 decimals adds none: the quotient already has its 34 significant digits.
    fila("round(1/3,40)", "0.3333333333333333333333333333333333");
    fila("roundEven(2.5)", "2");
    fila("cut(-0.004,2)", "0");
    // The multiple is taken downwards, not towards zero: -7 lies between -10 and -5. ceiling goes
    // the other way, from -13 to -12.
    fila("floor(-7,5)", "-10");
    fila("ceiling(-13,12)", "-12");
    fila("roundTo(-2.5,1)", "-3");
    // Empty values do not take part, and a list counts as its items; otherwise the smallest here
    // would be the empty text.
    fila("min(\"\",\"b;a\")", "a");
    fila("max(\"2026-01-01;2026-03-01\")", "2026-03-01");

    fila("power(2,10)", "1024");
    fila("sqrt(2.25)", "1.5");
    fila("exp(0)", "1");
    fila("ln(1)", "0");
    fila("log(1000)", "3");
    fila("pi()", "3.141592653589793238462643383279503");
    // The argument is a rounded pi, yet the result must read exactly 0.5, not a long number close
    // to it.
    fila("sin(pi()/6)", "0.5");
    fila("cos(0)", "1");
    fila("tan(pi()/4)", "1");
    fila("arcTan(1)", "0.7853981633974483096156608458198757");
    fila("interpolate(5,0,10,10,20)", "15");
    // Takes latitude and longitude in degrees, first one point and then the other, and answers in
    // kilometres.
    fila("geoDistance(40.4168,-3.7038,41.3874,2.1686)", "505.1");
    fila("log(8,2)", "3");
    fila("power(1.1,3)", "1.331");
    // With two arguments the vertical coordinate goes first: the point (-1, 0) lies at half a
    // turn. In the other order the angle would be minus a quarter turn.
    fila("arcTan(0,-1)=pi()", "1");

    fila("list(\"a\",\"\",\"b\")", "a;b");
    // Zero is a value and stays; only the empty text is left out.
    fila("list(0,\"\",100)", "0;100");
    // Takes the last limit that is not above the value: 667 passes 500, the third limit, so the
    // third result, 8. A value below the first limit, as -5 further down, gives an empty text.
    fila("tier(667,list(0,100,500),list(3,5,8))", "8");
    fila("listCount(\"a;b;c\")", "3");
    fila("listItem(\"a;b;c\",-1)", "c");
    fila("listFind(\"a;b;c\",\"b\")", "2");
    fila("listAdd(\"a;b\",\"c\")", "a;b;c");
    fila("listSort(\"10;9;2\")", "2;9;10");
    fila("listUnion(\"a;b;a\",\"c\")", "a;b;c");
    fila("listCommon(\"a;b;c\",\"c;a\")", "a;c");
    fila("listMinus(\"a;b;c\",\"b\")", "a;c");
    // The third argument separates only the last two items.
    fila("listJoin(\"a;b;c\",\", \",\" y \")", "a, b y c");
    fila("listSplit(\"a,b,c\",\",\")", "a;b;c");
    fila("lookup(\"B\",\"A;B\",\"Alta;Baja\")", "Baja");
    fila("tier(120,\"0;100;500\",\"5;4;3\")", "4");
    // A semicolon inside an item gets a backslash before it, so that the list can still be split
    // into the same items.
    fila("list(\"a;b\",\"c\")", "a\\;b;c");
    // Backslashes are read twice. The C++ literal leaves a\\;b;c in the formula, and the quotes of
    // the formula leave a\;b;c, a list with the items a;b and c.
    fila("listCount(\"a\\\\;b;c\")", "2");
    fila("listItem(\"01;02\",1)", "01");
    fila("listItem(\"a;b\",3)", "");
    // A backslash that does not stand before a semicolon is part of the item and stays.
    fila("listItem(\"C:\\\\a;b\",1)", "C:\\a");
    fila("listFind(\"1.50;2\",1.5)", "1");
    // listAdd adds an empty item too, which shows as the final semicolon, and leaves 1.10 as
    // written instead of turning it into 1.1.
    fila("listAdd(\"1.10;1.9\",\"\")", "1.10;1.9;");
    fila("listSort(\"Zoe;ñu;Nuez;árbol\")", "árbol;Nuez;ñu;Zoe");
    // The second argument reverses the order, but the empty item still goes last.
    fila("listSort(\"1.10;;-3\",1)", "1.10;-3;");
    fila("listUnion(\"1.0;2\",\"1;3\")", "1.0;2;3");
    // A text with zeros in front is a code and not the number 7, so nothing is found. The answer
    // is then empty, unless a fourth argument gives another, as the row with "?" does.
    fila("lookup(\"007\",\"7;8\",\"a;b\")", "");
    fila("lookup(1.5,\"2;1.50\",\"a;b\")", "b");
    fila("lookup(\"1.50\",\"2;1.50\",\"a;b\")", "b");
    // The same letter written in two ways: e followed by a combining accent, and é as one
    // character. This row and those down to listSplit require both to count as equal, and listAdd
    // to store the short form, hence the length 3 of a;é.
    fila("listFind(\"a;\u00e9\",\"e\u0301\")", "2");
    fila("calcHash(\"e\u0301\")=calcHash(\"\u00e9\")", "1");
    fila("isInAlphabet(\"e\u0301\",256)=isInAlphabet(\"\u00e9\",256)", "1");
    fila("isOneOf(\"e\u0301\",\"\u00e9\")", "1");
    fila("lookup(\"e\u0301\",\"\u00e9\",\"a\")", "a");
    fila("between(\"e\u0301\",\"\u00e9\",\"\u00e9\")", "1");
    fila("length(listAdd(\"a\",\"e\u0301\"))", "3");
    fila("listAdd(\"a\",\"e\u0301\")=\"a;\u00e9\"", "1");
    fila("listUnion(\"\u00e9\",\"e\u0301;a\")", "\u00e9;a");
    fila("listSplit(\"a\u00e9b\",\"e\u0301\")", "a;b");
    fila("lookup(\"X\",\"A;B\",\"1;2\",\"?\")", "?");
    fila("tier(\"2026-01-01\",\"2010-07-01;2012-09-01\",\"18;21\")", "21");
    fila("tier(-5,\"0;100\",\"5;4\")", "");

    fila("sum(\"1.5;2\",3)", "6.5");
    fila("average(4,7,10)", "7");
    // (5*40 + 8*60) / 100 = 6.8. Further down, an empty value takes its weight of 90 out with it;
    // if that weight stayed in the divisor the result would be about 3.58.
    fila("weightedAverage(\"5;8\",\"40;60\")", "6.8");
    // Divides by one less than the count: the squares add up to 8, and 8/2 = 4 has root 2. With 1
    // as second argument it divides by the count: 32/8 = 4 in the later row. That is why a single
    // value has no result in errores_data.
    fila("deviation(\"2;4;6\")", "2");
    fila("percentile(\"3;1;8;4\")", "3.5");
    fila("trend(\"10;12;14\")", "16");
    // Equal values share the best place: only 9 is above 7, so both sevens are second. With 1 as
    // third argument the count starts from the smallest, where only 5 is ahead.
    fila("rank(7,\"9;7;7;5\")", "2");
    fila("sum(1/3,\"\")", "0.3333333333333333333333333333333333");
    fila("average(\"\")", "0");
    fila("weightedAverage(\"5;;8\",\"40;90;60\")", "6.8");
    fila("deviation(\"2;4;4;4;5;5;7;9\",1)", "2");
    fila("percentile(\"1;2;3;4;5\",100)", "5");
    // The empty item is dropped and leaves no gap: 5 and 7 are neighbours, the line rises 2 a
    // step, and two steps after 7 is 11.
    fila("trend(\"5;;7\",2)", "11");
    fila("rank(7,\"9;7;7;5\",1)", "2");

    fila("length(\"año\")", "3");
    fila("left(\"Factura\",4)", "Fact");
    fila("right(\"Factura\",3)", "ura");
    fila("middle(\"Factura\",5,2)", "ur");
    fila("before(\"ana@mail.es\",\"@\")", "ana");
    fila("after(\"ana@mail.es\",\"@\")", "mail.es");
    fila("word(\"Ana María Gil\",-1)", "Gil");
    // Keeps only the words that fit whole in 7 characters, with the space after them; restWords
    // returns what is left, so both together give back the text.
    fila("leftWords(\"hola mundo\",7)", "hola ");
    fila("restWords(\"hola mundo\",7)", "mundo");
    fila("reverse(\"abc\")", "cba");
    // Positions count UTF-16 units, and the emoji takes two. A cut through its middle drops the
    // half instead of leaving a broken character: left and right give nothing, and middle gives
    // just b.
    fila("left(\"😀a\",1)+right(\"a😀\",1)+middle(\"a😀b\",3)", "b");
    fila("left(\"abc\",-1)+left(\"abc\",99)", "abc");
    fila("before(\"a.b.c\",\".\",-1)", "a.b");
    // With fewer separators than asked for, before returns the whole text and after an empty one.
    fila("before(\"a.b.c\",\".\",3)", "a.b.c");
    fila("after(\"a.b.c\",\".\",2)", "c");
    fila("after(\"a.b.c\",\".\",3)", "");
    fila("word(\" uno  dos \",2)", "dos");
    fila("reverse(\"a😀b\")", "b😀a");

    fila("find(\"banana\",\"an\",3)", "4");
    fila("contains(\"José Peña\",\"jose\")", "1");
    // Each word sought must begin some word of the text, in whatever order: per begins Pérez, but
    // erez, in a later row, only stands inside it.
    fila("hasWords(\"Pérez Gil, Ana\",\"ana per\")", "1");
    fila("sameText(\"CAÑÓN\",\"cañon\")", "1");
    // The tilde sorts after the letters in ASCII, so N~ puts Ñ behind every N followed by a
    // letter.
    fila("sortKey(\"Ñandú\")", "N~ANDU");
    // Accents do not count, so one letter of eight differs: 7/8 = 87.5 %.
    fila("similarity(\"Martínez\",\"Martines\")", "87.5");
    fila("matches(\"AB-123\",\"[A-Z]+-[0-9]+\")", "1");
    fila("extract(\"Pedido 1234\",\"[0-9]+\")", "1234");
    fila("replace(\"1-2-3\",\"-\",\"/\")", "1/2/3");
    fila("replacePattern(\"x12y3\",\"[0-9]+\",\"#\")", "x#y#");
    fila("onlyDigits(\"+34 91-555\")", "3491555");
    fila("find(\"banana\",\"x\")", "0");
    fila("length(\"cafe\\x0301\")", "4");
    // Ñ is a letter of its own and not an n with an accent, unlike the é of José above;
    // removeAccents keeps it for the same reason.
    fila("contains(\"niño\",\"nino\")", "0");
    fila("contains(\"a\",\"\")", "1");
    fila("contains(\"Cafe\\x0301\",\"café\")", "1");
    fila("hasWords(\"Pérez Gil, Ana\",\"gil erez\")", "0");
    fila("sameText(\"Müller\",\"MULLER\")", "1");
    fila("similarity(\"\",\"\")", "100");
    fila("similarity(\"ana\",\"\")", "0");
    // The pattern must cover the whole text, so the second alternative has to be tried though the
    // first already fits the A. ABC fails because neither covers it.
    fila("matches(\"AB\",\"A|AB\")", "1");
    fila("matches(\"ABC\",\"A|AB\")", "0");
    fila("extract(\"a=1,b=2\",\"([a-z])=([0-9])\",2)", "1");
    fila("extract(\"x\",\"[0-9]\")", "");
    fila("replace(\"aaa\",\"\",\"b\")", "aaa");
    // The formula's quotes halve the backslashes that the C++ literal leaves, so the pattern sees
    // \w and the replacement \2 \1.
    fila("replacePattern(\"Gil, Ana\",\"(\\\\w+), (\\\\w+)\",\"\\\\2 \\\\1\")", "Ana Gil");
    // x* matches nothing at three places, before a, between the letters and at the end, and each
    // one gets its dash.
    fila("replacePattern(\"ab\",\"x*\",\"-\")", "-a-b-");

    fila("upper(\"señor\")", "SEÑOR");
    fila("lower(\"SEÑOR\")", "señor");
    fila("capitalize(\"ANA DE LA PEÑA\")", "Ana de la Peña");
    fila("trim(\" a  b \")", "a b");
    fila("padLeft(\"42\",5,\"0\")", "00042");
    fila("padRight(\"ab\",4,\".\")", "ab..");
    fila("removeAccents(\"Canción, año\")", "Cancion, año");
    fila("char(8364)", "€");
    fila("charCode(\"€\")", "8364");
    fila("plural(3,\"día\",\"días\")", "3 días");
    fila("fill(\"%1 de %2\",3,10)", "3 de 10");
    fila("applyMask(\"612345678\",\"### ## ## ##\")", "612 34 56 78");
    fila("capitalize(\"maría martínez-peña y del río\")", "María Martínez-Peña y del Río");
    fila("trim(\" a \\n  b \")", "a\nb");
    fila("padLeft(\"abc\",2,\"0\")", "abc");
    fila("char(128512)", "😀");
    fila("charCode(\"😀\")", "128512");
    fila("plural(1,\"día\",\"días\")", "1 día");
    // Values put in are not read again: %2 becomes the text %1 and stays so. %3 has no value and
    // is left in place.
    fila("fill(\"%2%1%3\",\"a\",\"%1\")", "%1a%3");
    // Without characters left the mask stops before its next space, while a closing sign is still
    // written, as in (12) below. Characters beyond the mask go at the end: 12-345.
    fila("applyMask(\"612\",\"### ##\")", "612");
    fila("applyMask(\"12\",\"(##)\")", "(12)");
    fila("applyMask(\"12345\",\"##-#\")", "12-345");

    fila("date(2028,2,29)", "2028-02-29");
    fila("year(\"2026-03-15\")", "2026");
    fila("month(\"2026-03-15\")", "3");
    fila("day(\"2026-03-15\")", "15");
    fila("weekday(\"2026-03-15\")", "7");
    // ISO weeks belong to the year that holds their Thursday. 2027-01-01 is a Friday, so its week
    // is still the 53rd of 2026, and weekYear must be used beside week instead of year.
    fila("week(\"2027-01-01\")", "53");
    fila("weekYear(\"2027-01-01\")", "2026");
    fila("quarter(\"2026-05-02\")", "2");
    // The year that starts in September is named after the calendar year of its start, so March
    // 2026 falls in 2025.
    fila("fiscalYear(\"2026-03-15\",9)", "2025");
    fila("monthStart(\"2026-03-15\",1)", "2026-04-01");
    fila("monthEnd(\"2028-01-31\",1)", "2028-02-29");
    fila("weekDate(2026,1)", "2025-12-29");
    // A day that the month lacks becomes its last. The count starts from the original date each
    // time: two months later, in the row below, it is March 31 again and not 28.
    fila("addMonths(\"2026-01-31\",1)", "2026-02-28");
    fila("monthsBetween(\"2026-01-31\",\"2026-02-28\")", "1");
    // Someone born on February 29 completes the year on February 28 when the year is not a leap
    // one; the day before still gives 17.
    fila("age(\"2008-02-29\",\"2026-02-28\")", "18");
    // Takes whole years, then months, then days: to 2025-12-10, to 2026-03-10, and 5 days more.
    fila("ageText(\"2024-12-10\",\"2026-03-15\")", "1 año, 3 meses y 5 días");
    fila("formatDate(\"2026-03-05\",\"dddd d/M\")", "jueves 5/3");
    fila("year(\"\")", "0");
    fila("monthEnd(\"\")", "");
    fila("week(\"2024-12-30\")", "1");
    fila("weekYear(\"2024-12-30\")", "2025");
    fila("weekDate(2026,53,7)", "2027-01-03");
    fila("addMonths(\"2026-01-31\",2)", "2026-03-31");
    fila("addMonths(\"2024-02-29\",12)", "2025-02-28");
    fila("monthsBetween(\"2026-03-15\",\"2026-03-10\")", "0");
    fila("monthsBetween(\"2026-03-15\",\"2026-01-20\")", "-1");
    fila("age(\"2008-02-29\",\"2026-02-27\")", "17");
    fila("ageText(\"2026-03-15\",\"2026-03-15\")", "0 días");
    fila("ageText(\"2025-01-31\",\"2025-03-01\")", "1 mes y 1 día");
    fila("formatDate(\"8:05\")", "08:05");

    fila("isWorkday(\"2026-01-06\",\"01-06\")", "0");
    // Both ends count: of the seven days from Monday to Friday between the 1st and the 9th, the
    // 1st and the 6th are holidays, and 5 remain. With the dates exchanged the result is negative.
    fila("workdays(\"2026-01-01\",\"2026-01-09\",\"01-01;01-06\")", "5");
    fila("addWorkdays(\"2026-01-05\",1,\"01-06\")", "2026-01-07");
    fila("nextWorkday(\"2026-03-14\")", "2026-03-16");
    fila("easter(2026)", "2026-04-05");
    fila("nextAnniversary(\"1990-07-01\",\"2026-08-01\")", "2027-07-01");
    // Thirty days lead to February 14, and the next of the payment days 10 and 25 is the 25th. A
    // payment day 31 becomes the last of a short month, as the later row shows.
    fila("dueDate(\"2026-01-15\",30,\"10;25\")", "2026-02-25");
    fila("overlapDays(\"2026-03-28\",\"2026-04-05\",\"2026-04-01\",\"2026-04-30\")", "5");
    // Counts months of 30 days: January 31 is taken as 30, and from there to February 28 there are
    // 28.
    fila("commercialDays(\"2026-01-31\",\"2026-02-28\")", "28");
    fila("workdays(\"2026-01-09\",\"2026-01-01\",\"01-01;01-06\")", "-5");
    fila("workdays(\"2026-01-01\",\"2026-12-31\")", "261");
    // The three years have 262, 261 and 261 days from Monday to Friday, 784 in all. Six are
    // holidays: three Christmas days, August 15 in 2024 and 2025, and February 29. Christmas 2026
    // is listed twice but must be taken off once, and August 15, 2026, is a Saturday and takes off
    // nothing.
    fila("workdays(\"2024-01-01\",\"2026-12-31\",\"2026-12-25;12-25;08-15;02-29\")", "778");
    fila("addWorkdays(\"2026-01-10\",-1)", "2026-01-09");
    // The starting day is not counted: 260 working days remain in 2026 after January 1, so the
    // next one is already in 2027. The row below goes back the same way.
    fila("addWorkdays(\"2026-01-01\",261)", "2027-01-01");
    fila("addWorkdays(\"2027-01-01\",-261)", "2026-01-01");
    fila("addWorkdays(\"2026-01-10\",0)", "2026-01-10");
    fila("easter(2024)", "2024-03-31");
    // In 1954 Gauss's rule needs its exception, which moves April 25 to 18. In 2038 Easter does
    // fall on April 25, the latest day it can.
    fila("easter(1954)", "1954-04-18");
    fila("easter(2038)", "2038-04-25");
    fila("nextAnniversary(\"2008-02-29\",\"2026-03-01\")", "2027-02-28");
    fila("nextAnniversary(\"2008-02-29\",\"2027-12-01\")", "2028-02-29");
    fila("dueDate(\"2026-02-01\",0,\"31\")", "2026-02-28");
    fila("dueDate(\"2026-02-26\",0,\"10;25\")", "2026-03-10");
    fila("overlapDays(\"2026-01-01\",\"2026-01-31\",\"2026-02-01\",\"2026-02-28\")", "0");

    fila("time(8,5)", "08:05:00");
    fila("dateTime(\"2026-03-15\",\"8:05\")", "2026-03-15T08:05:00");
    fila("dateTime(\"2026-03-15\",\"\")", "2026-03-15T00:00:00");
    // An hour that clocks leave out is the next.
    fila("dateTime(\"2026-03-29\",\"2:30\")", "2026-03-29T03:30:00");
    fila("toDateTime(\"29/3/2026 2:30\")", "2026-03-29T03:30:00");
    fila("toDateTime(\"2026-03-29T02:30:00Z\")", "2026-03-29T04:30:00");
    // 2:30 does not exist that night and becomes 3:30, from which 5:00 is 90 minutes away.
    fila("minutesBetween(\"2026-03-29T02:30\",\"2026-03-29T05:00\")", "90");
    fila("hour(\"17:45\")", "17");
    fila("minute(\"17:45\")", "45");
    fila("second(\"17:45:09\")", "9");
    fila("addTime(\"22:30\",3)", "01:30:00");
    // Without dates, an end before the start belongs to the next day.
    fila("minutesBetween(\"22:00\",\"6:30\")", "510");
    fila("overlapMinutes(\"20:00\",\"2:00\",\"22:00\",\"6:00\")", "240");
    fila("roundTime(\"8:07\",15)", "08:00:00");
    fila("durationText(1575)", "26:15");
    fila("durationMinutes(\"26:15\")", "1575");
    fila("changeZone(\"2026-07-01T12:00\",\"UTC\",\"Europe/Madrid\")", "2026-07-01T14:00:00");
    fila("addTime(\"2026-03-15\",1.5)", "2026-03-15T01:30:00");
    fila("addTime(\"1:00\",-2)", "23:00:00");
    fila("minutesBetween(\"8:00\",\"8:00:30\")", "0.5");
    // The clock shows eight hours, but one is left out that night: 7 hours, 420 minutes.
    fila("minutesBetween(\"2026-03-28T22:00\",\"2026-03-29T06:00\")", "420");
    fila("overlapMinutes(\"2026-03-28T22:00\",\"2026-03-29T06:00\",\"22:00\",\"6:00\")", "420");
    // Hours without a date repeat every day, so the shift touches two nights: 60 minutes from 5:00
    // to 6:00 and 60 more from 22:00 to 23:00.
    fila("overlapMinutes(\"2026-03-10T05:00\",\"2026-03-10T23:00\",\"22:00\",\"6:00\")", "120");
    fila("roundTime(\"8:07:30\",15)", "08:15:00");
    fila("roundTime(\"23:55\",15)", "00:00:00");
    // With a date, rounding past midnight moves on to the next day; an hour alone, as in the row
    // above, just goes round to zero.
    fila("roundTime(\"2026-03-15T23:55\",15)", "2026-03-16T00:00:00");
    fila("durationText(-90)", "-1:30");
    fila("durationMinutes(\"8:05:30\")", "485.5");

    fila("toNumber(\"1.234,50\",\",\")", "1234.5");
    fila("toText(1/4)", "0.25");
    fila("toDate(\"5.3.26\",\"d.M.yy\")", "2026-03-05");
    fila("toTime(\"8:05\")", "08:05:00");
    fila("toDateTime(\"2026-03-15 08:05\")", "2026-03-15T08:05:00");
    fila("isNumber(\"12a\")", "0");
    fila("isDate(\"30/02/2026\")", "0");
    fila("formatNumber(1234.5)", "1.234,50");
    fila("inWords(1021.5,\"EUR\")", "mil veintiún euros con cincuenta céntimos");
    fila("toBase(255,16,4)", "00FF");
    fila("fromBase(\"FF\",16)", "255");
    fila("convertUnit(5,\"mi\",\"km\")", "8.04672");
    fila("toNumber(\"-1,234,567.8\")", "-1234567.8");
    fila("toNumber(\"\")", "0");
    fila("isNumber(\"\")", "0");
    fila("isNumber(\"1.23\",\",\")", "0");
    // Two digits of year reach back to the last century, 99 to 1999, while 26 and 00 stay in this
    // one.
    fila("toDate(\"050399\",\"ddMMyy\")", "1999-03-05");
    fila("toDate(dateTime(\"2026-03-15\",\"8:05\"))", "2026-03-15");
    fila("toDate(\"29/2/00\",\"d/M/yy\")", "2000-02-29");
    fila("toDate(\"5 de marzo de 2026\",\"d 'de' MMMM 'de' yyyy\")", "2026-03-05");
    fila("toDateTime(\"2026-03-15T07:05:00.123Z\")", "2026-03-15T08:05:00");
    fila("toDateTime(\"2026-07-15T08:05-03:00\")", "2026-07-15T13:05:00");
    fila("formatNumber(-1234567.005)", "-1.234.567,01");
    fila("formatNumber(1234.5,0,0)", "1235");
    fila("inWords(100)+\", \"+inWords(101)", "cien, ciento uno");
    // The third argument asks for the feminine; the second, the currency, is left empty between
    // the commas.
    fila("inWords(21,,1)+\", \"+inWords(521,,1)", "veintiuna, quinientas veintiuna");
    fila("inWords(21031000)", "veintiún millones treinta y un mil");
    // A round million takes de before the currency; with ten more, in the next row, it does not.
    fila("inWords(1000000,\"EUR\")", "un millón de euros");
    fila("inWords(1000010,\"EUR\")", "un millón diez euros");
    fila("inWords(231200,\"GBP\")", "doscientas treinta y un mil doscientas libras");
    fila("inWords(12.5)+\", \"+inWords(12.05)", "doce coma cinco, doce coma cero cinco");
    fila("inWords(-0.014,\"EUR\")", "menos cero euros con un céntimo");
    fila("inWords(1.005,\"XYZ\")", "un XYZ con un céntimo");
    fila("toBase(-5,2)", "-101");
    fila("fromBase(\"-zz\",36)", "-1295");
    fila("convertUnit(20,\"C\",\"F\")", "68");
    fila("convertUnit(0,\"F\",\"C\")", "-17.77777777777777777777777777777778");
    fila("convertUnit(14.5,\"psi\",\"Pa\")", "99973.98075094123938247876495752992");
    fila("convertUnit(2,\"kWh\",\"kcal\")", "1720.841300191204588910133843212237");

    fila("roundMoney(10.005)", "10.01");
    fila("includedTax(121,21)", "21");
    fila("netPrice(100,10,5)", "85.5");
    fila("margin(75,100)", "25");
    fila("priceFromMargin(75,25)", "100");
    fila("percentChange(80,100)", "25");
    // The cent that cannot be divided goes to the first part: 33.34, 33.33 and 33.33.
    fila("splitAmount(100,3,1)", "33.34");
    // The parts have to add up to 100: with 16.67 twice, 66.67 would leave a cent too many.
    fila("allocate(100,\"1;1;4\",3)", "66.66");
    // Each stretch pays its own rate: 12450 at 19 % is 2365.5, and the other 7550 at 24 % is 1812.
    fila("progressive(20000,\"0;12450;20200\",\"19;24;30\")", "4177.5");
    // Only the days inside the second period count: January 10 to 31 are 22 of 31, so 310*22/31 =
    // 220.
    fila("proRata(310,\"2026-01-10\",\"2026-02-05\",\"2026-01-01\",\"2026-01-31\")", "220");
    fila("expandAccount(\"430.5\",8)", "43000005");
    // (10*5 + 30*6) / 40 = 5.75. With negative stock, in the later row, the old cost does not
    // enter and the new price stands.
    fila("averageCost(10,5,30,6)", "5.75");
    fila("orderQuantity(13,10,12)", "24");
    fila("safetyStock(20,9,95)", "98.69");
    // The currency decides the decimals: none for the yen, so 11, and three for the dinar, so
    // 0.001.
    fila("roundMoney(10.5,\"JPY\")+roundMoney(0.0005,\"KWD\")", "11.001");
    fila("percentChange(-100,-50)", "50");
    fila("splitAmount(-100,3,1)+splitAmount(100,3,3)", "-0.01");
    fila("allocate(100,\"1;1;1\",1)", "33.34");
    fila("progressive(-5,\"0;100\",\"10;20\")", "0");
    fila("proRata(310,\"2026-02-01\",\"2026-02-05\",\"2026-01-01\",\"2026-01-31\")", "0");
    fila("expandAccount(\"430\",8)", "430");
    fila("averageCost(-3,5,30,6)", "6");
    fila("orderQuantity(0,10,12)", "0");
    fila("safetyStock(1000000,1,99.9)", "3090232.31");

    fila("simpleInterest(10000,3,90,360)", "75");
    fila("annualRate(6,12)", "6.1678");
    fila("futureValue(1,12,100)", "1268.25");
    fila("presentValue(1,12,100)", "1125.51");
    fila("netPresentValue(10,\"-1000;600;600\")", "41.32");
    fila("returnRate(\"-1000;600;600\")", "13.0662");
    fila("loanPayment(100000,3,240)", "554.6");
    // The first payment leaves 100000 + 250 - 554.60 = 99695.40, and a quarter per cent of that is
    // 249.24. The balance in the next row follows from the same rounded figures.
    fila("loanInterest(100000,3,240,2)", "249.24");
    fila("loanBalance(100000,3,240,2)", "99390.04");
    fila("loanRate(100000,600,240)", "3.8862");
    fila("depreciation(10000,1000,3,1)", "3000");
    fila("presentValue(0,12,100)", "1200");
    fila("netPresentValue(10,\"-1000;1100\",\"2026-01-01;2027-01-01\")", "0");
    // This flow has two rates that bring it to zero, 10 and 20 per cent; the lower one is
    // expected.
    fila("returnRate(\"-100;230;-132\")", "10");
    fila("returnRate(\"-1000;1100\",\"2026-01-01;2027-01-01\")", "10");
    fila("returnRate(\"-100;90\")", "-10");
    fila("loanBalance(100000,3,240,240)", "0");
    fila("loanRate(1200,100,12)", "0");
    // The last year takes what rounding left over: 33.33 twice and then 33.34.
    fila("depreciation(100,0,3,3)", "33.34");
    // Method 2 weighs the years 3, 2 and 1: the first takes 3/6 of 9000.
    fila("depreciation(10000,1000,3,1,2)", "4500");

    fila("isNif(\"12345678Z\")", "1");
    // The X counts as a zero in front, so the letter is that of 1234567: the remainder by 23 is
    // 19, which gives L.
    fila("nifLetter(\"X1234567\")", "L");
    fila("isVatNumber(\"FR40303265045\")", "1");
    fila("isIban(\"ES91 2100 0418 4502 0005 1332\")", "1");
    fila("makeIban(\"ES\",\"21000418450200051332\")", "ES9121000418450200051332");
    fila("creditorId(\"12345678Z\")", "ES5800012345678Z");
    fila("isEan(\"4006381333931\")", "1");
    fila("eanDigit(\"400638133393\")", "1");
    fila("isLuhn(\"4111 1111 1111 1111\")", "1");
    fila("isSocialSecurity(\"281234567840\")", "1");
    fila("isEmail(\"ana@mail.es\")", "1");
    fila("phoneNumber(\"91 555 12 34\")", "+34915551234");
    fila("provinceName(\"46001\")", "Valencia");
    fila("gs1Field(\"(01)08412345678905(10)L42\",\"10\")", "L42");
    // The checks give 1 or 0, so a sum tests several codes in one row: 3 here means that all are
    // good, and 0 in the next that none is.
    fila("isNif(\"A-58.818.501\")+isNif(\"P5881850A\")+isNif(\"K1234567L\")", "3");
    fila("isNif(\"A5881850A\")+isNif(\"12345678A\")+isNif(\"\")", "0");
    fila("nifLetter(1234567)", "L");
    fila("isVatNumber(\"ESA58818501\")+isVatNumber(\"123456789b01\",\"NL\")+isVatNumber(\"EL123456789\",\"GR\")", "3");
    fila("isVatNumber(\"US123456789\")+isVatNumber(\"ATX12345678\")", "0");
    fila("isIban(\"GB82 WEST 1234 5698 7654 32\")+isIban(\"DE89370400440532013000\")", "2");
    fila("isIban(\"ES9121000418450200051333\")+isIban(\"ES91\")", "0");
    fila("makeIban(\"de\",\"370400440532013000\")", "DE89370400440532013000");
    // The suffix takes the place of 000 but does not enter the check digits, which remain 58.
    fila("creditorId(\"12345678Z\",\"1\")", "ES5800112345678Z");
    fila("isEan(\"036000291452\")+isEan(\"96385074\")+isEan(\"96385075\")", "2");
    fila("isLuhn(\"79927398713\")+isLuhn(\"79927398714\")", "1");
    fila("isSocialSecurity(\"28/01234567/42\")+isSocialSecurity(\"280123456742\")", "1");
    fila("isEmail(\"ana@mail\")+isEmail(\"ana..b@mail.es\")+isEmail(\"ana@mail.es, b@mail.es\")", "0");
    fila("phoneNumber(\"0044 20 7946 0958\")", "+442079460958");
    fila("phoneNumber(\"512 345 678\")+phoneNumber(\"612\")", "");
    fila("provinceName(\"52001\")+provinceName(\"53001\")", "Melilla");
    // Fields of fixed length follow each other without a mark, while the batch 10 can have any
    // length and ends at the separator 1D. The weight after it is found only if that end is
    // respected. The row below shows that the prefix ]C1 is optional.
    fila("gs1Field(\"]C101084123456789051726033110L42\\x001D3103001250\",\"3103\")", "001250");
    fila("gs1Field(\"01084123456789051726033110L42\\x001D3103001250\",10)", "L42");

    fila("stripHtml(\"<b>Hola</b>\")", "Hola");
    fila("escapeHtml(\"a<b\")", "a&lt;b");
    fila("urlEncode(\"año 1\")", "a%C3%B1o%201");
    fila("jsonText(\"año\")", "\"año\"");
    // Positions in an array start at 1, so a.2 is the second value, 7.
    fila("jsonValue(\"{\\\"a\\\":[5,7]}\",\"a.2\")", "7");
    fila("csvField(\"a;b\")", "\"a;b\"");
    fila("csvItem(\"1;\\\"x;y\\\";3\",2)", "x;y");
    fila("calcHash(\"abc\",\"MD5\")", "900150983CD24FB0D6963F7D28E17F72");
    fila("checksum(\"123456789\",\"CRC16\")", "19255");
    fila("isInAlphabet(\"AÑO 1\",40)", "1");
    fila("firstInAlphabet(\"@A\",40)", "2");
    fila("fitAlphabet(\"camión @\",40)", "CAMION");
    fila("alphabetCode(\"Ñ\",40)", "27");
    fila("alphabetChar(27,40)", "Ñ");
    fila("escapeHtml(\"'&\\\"\")", "&#39;&amp;&quot;");
    fila("jsonText(0.10)+jsonText(\"a\\\"\\n\")", "0.1\"a\\\"\\n\"");
    // A double would lose the last digits of this number; the text of the JSON has to arrive
    // whole.
    fila("jsonValue(\"[12345678901234567890.5]\",\"1\")", "12345678901234567890.5");
    fila("jsonValue(\"{\\\"a\\\":{\\\"x]\\\\\\\"\\\":1, \\\"b\\\":[true,null]}}\",\"a.b\")", "[true,null]");
    fila("jsonValue(\"{\\\"a\\\":{\\\"x]\\\\\\\"\\\":1, \\\"b\\\":[true,null]}}\",\"a.b.1\")", "1");
    fila("jsonValue(\"{\\\"a\\\":\\\"\\\\u00f1\\\"}\",\"a\")+jsonValue(\"{\\\"a\\\":1}\",\"b.c\")", "ñ");
    fila("csvItem(\"a;;\\\"b \\\"\\\"c\\\"\\\"\\\"\",3)+csvItem(\"a;;c\",2)", "b \"c\"");
    fila("calcHash(\"abc\",10)", "18587DC2EA106B9A1563E32B3312421CA164C7F1F07BC922A9C83D77CEA3A1E5D0C69910739025372DC14"
                                 "AC9642629379540C17E2A65B19D77AA511A9D00BB96");
    fila("checksum(\"123456789\",\"CRC32\")", "3421780262");
    // The codes of the digits 1 to 9 add up to 477, which is 221 in a byte, and their XOR is 49:
    // together 270.
    fila("checksum(\"123456789\",\"SUM8\")+checksum(\"123456789\",\"XOR8\")", "270");
    fila("alphabetCode(\"@\",40)", "-1");

    fila("fileName(\"/datos/a.pdf\")", "a.pdf");
    fila("fileExtension(\"/datos/a.PDF\")", "pdf");
    fila("fileFolder(\"/datos/a.pdf\")", "/datos");
    fila("joinPath(\"/datos\",\"a.pdf\")", "/datos/a.pdf");
    fila("safeFileName(\"Día 1/2\")", "Dia 1_2");
    fila("fileFolder(\"/a.pdf\")+fileFolder(\"C:\\\\datos\\\\a.pdf\")+fileFolder(\"a.pdf\")", "/C:\\datos");
    fila("fileExtension(\"/datos.d/nota\")", "");
    fila("safeFileName(\"a\\\\b:c\",\"+\")", "a+b+c");
}

// The C locale names no language; numbers and months must still come out in Spanish.
void tst_funciones::sinIdioma()
{
    const QLocale antes = std::exchange(ZCStringsMapIdiomas::m_localeCurrent, QLocale::c());
    QString error;
    const QString texto = Calcula("formatNumber(1234.5)+formatDate(date(2024,3,15),\" MMMM\")", error).GetTexto();
    // Put back before the comparison, because QCOMPARE leaves the function when it fails and the
    // tests that follow would then run without Spanish.
    ZCStringsMapIdiomas::m_localeCurrent = antes;
    QCOMPARE(texto, QString("1.234,50 marzo"));
}

/// Names stand where people look for them, and all that sorts texts agrees.
void tst_funciones::ordenDeLetras()
{
    const QStringList nombres{"",      "1 Mayo",      "Álvarez",   "ÁLVAREZ",    "alvarez", "Azcona",
                              "Bar",   "BAR Arana",   "Bar arana", "BAR ZURITA", "Cano",    "Caño",
                              "Cao",   "Çelik",       "Ñu",        "Оля",        "日本",    "Louÿs",
                              "Louys", "Louÿs\u0001", "Þór",       "þór"};
    QStringList ordenados = nombres;
    std::sort(ordenados.begin(), ordenados.end(), MenorEnOrden);
    // PonEnOrden writes a sort key in bytes; the loop below checks that comparing those keys gives
    // the same order as MenorEnOrden.
    const auto clave = [](const QString& texto) {
        std::vector<char> bytes;
        PonEnOrden(texto, bytes);
        return QByteArray(bytes.data(), int(bytes.size()));
    };
    // Exactly the three spellings of Álvarez stand between them, so neither accents nor capitals
    // take a name away from its place.
    QCOMPARE(ordenados.indexOf("Azcona") - ordenados.indexOf("1 Mayo"), 4);
    QVERIFY(ordenados.indexOf("Bar") < ordenados.indexOf("Bar arana"));
    QVERIFY(ordenados.indexOf("BAR Arana") < ordenados.indexOf("BAR ZURITA"));
    QVERIFY(ordenados.indexOf("Cano") < ordenados.indexOf("Caño"));
    QVERIFY(ordenados.indexOf("Caño") < ordenados.indexOf("Cao"));
    for (int i = 0; i < ordenados.size(); ++i) {
        // The zero byte may appear only as the end of a key. A key that begins a longer one thus
        // ends on a lower byte and goes first. Even the empty name has to give that one byte.
        QVERIFY(!clave(ordenados.at(i)).chopped(1).contains('\0') && clave(ordenados.at(i)).endsWith('\0'));
        // Each pair is compared both ways and each key with itself, so two different names with
        // equal keys would fail too.
        for (int j = 0; j < ordenados.size(); ++j)
            QCOMPARE(clave(ordenados.at(i)) < clave(ordenados.at(j)), i < j);
    }
}

void tst_funciones::casos()
{
    QFETCH(QString, formula);
    QFETCH(QString, resultado);
    QString error;
    const ZCDato valor = Calcula(formula, error);
    // Goes before the value so that a formula that fails reports its message and not just a wrong
    // result.
    QCOMPARE(error, QString());
    QCOMPARE(TextoPlano(valor), resultado);
}

void tst_funciones::errores_data()
{
    QTest::addColumn<QString>("error");
    const auto fila = [](const char* formula, const char* error) {
        // The formula is kept only as the name of the row, which errores reads back.
        QTest::newRow(formula) << QString::fromUtf8(error);
    };
    const auto parametro = [&fila](const char* formula, const char* funcion, const char* nombre) {
        // The text of qPrintable lives until this statement ends, which is enough because fila
        // copies it.
        fila(formula, qPrintable(QStringLiteral("Error: Parámetro %1 incorrecto en %2").arg(nombre, funcion)));
    };
    fila("error(\"Falta el cliente\")", "Falta el cliente");
    fila("sqrt(-1)", "Error: sqrt no tiene resultado");
    fila("power(10,7000)", "Error: power no tiene resultado");
    fila("ln(0)", "Error: ln no tiene resultado");
    fila("futureValue(100,100000,1)", "Error: futureValue no tiene resultado");
    // Without a change of sign in the flows no rate brings them to zero.
    fila("returnRate(\"5;5\")", "Error: returnRate no tiene resultado");
    fila("deviation(\"5\")", "Error: deviation no tiene resultado");
    fila("addMonths(\"9999-12-01\",1)", "Error: addMonths no tiene resultado");
    // All seven days of the week are rest days, so a search for the next working day would not
    // end.
    fila("addWorkdays(\"2026-01-01\",1,,\"1234567\")", "Error: addWorkdays no tiene resultado");
    fila("padLeft(\"a\",17000000)", "Error: padLeft no tiene resultado");
    parametro("error(\" \")", "error", "mensaje");
    parametro("abs(\"12abc\")", "abs", "x");
    parametro("abs(1/0)", "abs", "x");
    parametro("not(1/0)", "not", "condición");
    parametro("if(1/0,1,2)", "if", "condición");
    parametro("if(1,1/0,2)", "if", "siCierto");
    parametro("ifEmpty(1/0,5)", "ifEmpty", "valor");
    parametro("ifError(1/0,1/0)", "ifError", "otro");
    parametro("choose(1,1/0)", "choose", "valor1");
    parametro("sum(1,\"2;x\")", "sum", "valor2");
    parametro("between(5,1,\"z\")", "between", "máximo");
    parametro("floor(5,0)", "floor", "múltiplo");
    parametro("log(5,1)", "log", "base");
    // The pattern is wrong by itself, but inside a group added around it, it would read as (a)|(b)
    // and pass; it has to be judged before being wrapped.
    parametro("matches(\"a\",\"a)|(b\")", "matches", "patrón");
    // The nested repetition makes the engine try a huge number of ways before failing at the
    // exclamation mark, so the match must be given up and reported instead of waited for.
    parametro("matches(\"aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa!\",\"(a+)+\")", "matches", "patrón");
    parametro("date(2026,2,29)", "date", "día");
    // 2027 begins on a Friday and has 52 weeks, so unlike in 2026 the 53rd is refused.
    parametro("weekDate(2027,53)", "weekDate", "semana");
    parametro("year(\"15/3/26\")", "year", "fecha");
    parametro("isWorkday(\"2026-01-06\",\"Reyes\")", "isWorkday", "festivos");
    parametro("time(24,0)", "time", "hora");
    parametro("minutesBetween(\"8:00\",\"2026-01-01\")", "minutesBetween", "hasta");
    parametro("changeZone(now(),\"\",\"Marte\")", "changeZone", "aZona");
    parametro("toNumber(\"12.34,5\",\",\")", "toNumber", "texto");
    parametro("toDate(\"31/4/2026\")", "toDate", "texto");
    parametro("inWords(1000000000000)", "inWords", "x");
    parametro("convertUnit(1,\"km\",\"kg\")", "convertUnit", "a");
    parametro("splitAmount(100,3,4)", "splitAmount", "número");
    parametro("allocate(100,\"0;0\",1)", "allocate", "pesos");
    parametro("priceFromMargin(75,100)", "priceFromMargin", "margen");
    parametro("loanPayment(1000,3,1201)", "loanPayment", "meses");
    // The good account above has 45 as its own check digits; with 46 no IBAN is made from it.
    parametro("makeIban(\"ES\",\"21000418460200051332\")", "makeIban", "cuenta");
    parametro("eanDigit(\"12\")", "eanDigit", "texto");
    parametro("jsonValue(\"{a:1}\",\"a\")", "jsonValue", "json");
    parametro("calcHash(\"€\")", "calcHash", "texto");
    parametro("fitAlphabet(\"a\",41)", "fitAlphabet", "alfabeto");
    parametro("joinPath(\"/datos\",\"../a.pdf\")", "joinPath", "nombre");
    // Reading files has to be allowed with m_bLeeFicheros, which ficheros sets and Calcula does
    // not.
    fila("existsFile(\"/\")", "Error: existsFile no puede leer ficheros aquí");
}

void tst_funciones::errores()
{
    QFETCH(QString, error);
    QString ultimo;
    // A failed formula must return an empty value as well as its message. The tag of the row is
    // the formula, in UTF-8.
    QVERIFY(Calcula(QString::fromUtf8(QTest::currentDataTag()), ultimo).IsEmpty());
    QCOMPARE(ultimo, error);
}

// Calls a function by name with values that already have a type, without writing and parsing a
// formula. The name has to exist, as the search result is used unchecked, and an error leaves as a
// thrown QString. The vector comes by value, so the call gets an array of its own.
static ZCDato Llama(const char* funcion, QVector<ZCDato> argumentos)
{
    ZCCalculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
    ZCDato resultado;
    LlamaFuncion(Funcion(BuscaFuncion(funcion)), calculador, argumentos.data(), argumentos.size(), resultado);
    return resultado;
}

/// Whole weeks less holidays give what counting day by day gives.
void tst_funciones::diasLaborables()
{
    // A fixed seed repeats the same dates on each run, so a failure can be reproduced.
    std::minstd_rand azar(3);
    // Holidays without a year return each year. Christmas 2024 appears in both forms and April 19,
    // 2025, is a Saturday, so days that are free for two reasons must be taken off once.
    const QString festivos = "01-01;02-29;12-25;12-26;2024-12-25;2025-04-18;2025-04-19;2026-01-01";
    const QStringList lista = festivos.split(';');
    // Each digit is a rest day, from 1 for Monday to 7 for Sunday. The empty text gives no rest
    // days, and the last one leaves just Fridays and Sundays to work.
    for (const char* descanso : {"67", "7", "", "12346"}) {
        const auto esLaborable = [&](const QDate& dia) {
            return !QString(descanso).contains(QString::number(dia.dayOfWeek())) &&
                   !lista.contains(dia.toString("MM-dd")) && !lista.contains(dia.toString(Qt::ISODate));
        };
        for (int i = 0; i < 100; ++i) {
            const QDate desde = QDate(2023, 11, 1).addDays(int(azar() % 900));
            const int n = 1 + int(azar() % 400);
            for (const int signo : {1, -1}) {
                QDate dia = desde;
                // Moves first and discounts afterwards, so the starting day is not counted and the
                // walk ends on a working day.
                for (int faltan = n; faltan > 0; faltan -= esLaborable(dia))
                    dia = dia.addDays(signo);
                QCOMPARE(Llama("addWorkdays", {desde, signo * n, festivos, QString(descanso)}).GetFecha(), dia);
                // workdays counts both ends, hence one more when the start is a working day: five
                // days on from a working Monday, it gives 6.
                QCOMPARE(Llama("workdays", {desde, dia, festivos, QString(descanso)}).GetValor().toInt32(),
                         signo * (n + esLaborable(desde)));
            }
        }
    }
}

/// The parts of an amount add up to it, and no part is a cent away from its fair share.
void tst_funciones::repartosExactos()
{
    std::minstd_rand azar(5);
    for (int i = 0; i < 100; ++i) {
        // Amounts in whole cents from -10000.00 to 9999.99, so negative ones are shared out as
        // well.
        const ZCDecimal importe = ZCDecimal(int(azar() % 2000000) - 1000000) / 100;
        const int partes = 1 + int(azar() % 12);
        QList<ZCDato> pesos;
        ZCDecimal total, iguales, porPeso;
        for (int j = 0; j < partes; ++j) {
            // Weights go from 0.01 to 100.00 and are never zero, so the total can be a divisor.
            pesos.append(ZCDecimal(int(azar() % 10000) + 1) / 100);
            total += pesos.last().GetValor();
        }
        for (int j = 1; j <= partes; ++j) {
            iguales += Llama("splitAmount", {importe, partes, j}).GetValor();
            const ZCDecimal parte = Llama("allocate", {importe, UneLista(pesos), j}).GetValor();
            porPeso += parte;
            QVERIFY(abs(parte - importe * pesos.at(j - 1).GetValor() / total) < ZCDecimal("0.01"));
        }
        QCOMPARE(iguales.toString(2, false), importe.toString(2, false));
        QCOMPARE(porPeso.toString(2, false), importe.toString(2, false));
    }
}

void tst_funciones::azarYReloj()
{
    QString error;
    const auto texto = [&error](const char* formula) { return TextoPlano(Calcula(QString::fromUtf8(formula), error)); };
    const QDate hoy = QDate::currentDate();
    // Midnight may pass between the two readings of the clock, so one day of difference is
    // accepted.
    QVERIFY(qAbs(Calcula("today()", error).GetFecha().daysTo(hoy)) <= 1);
    QVERIFY(qAbs(Calcula("now()", error).GetTiempo().secsTo(QDateTime::currentDateTime())) < 60);
    // 241 months are twenty years and one month, which gives 20 on whatever day the test runs.
    QCOMPARE(texto("age(addMonths(today(),-241))"), QString("20"));
    QCOMPARE(texto("between(random(),0,0.999999999999999999)"), QString("1"));
    // Each call makes a new calculator, so this also shows that a new one does not repeat the
    // sequence.
    QVERIFY(texto("random()") != texto("random()"));
    QVERIFY(texto("uuid()") != texto("uuid()"));
    QCOMPARE(texto("matches(uuid(),\"[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}\")"), QString("1"));
    // The set leaves out I, L, O, 0 and 1, which are easily confused when read.
    QCOMPARE(texto("matches(randomCode(40),\"[A-HJKMNP-Z2-9]{40}\")"), QString("1"));
    // A character of two UTF-16 units counts as one of the three and is not split.
    QCOMPARE(texto("randomCode(3,\"😀\")"), QString::fromUtf8("😀😀😀"));
    QCOMPARE(texto("languageCode()"), QString("es"));
    QCOMPARE(texto("hasValue(machineName())"), QString("1"));
    QCOMPARE(texto("systemPath(\"inicio\")"), QDir::homePath());
}

void tst_funciones::direcciones()
{
    // Replaces the virtual methods that give the addresses, so the result depends on no network
    // and shows that the functions ask the calculator for them.
    struct Calculador : ZCCalculador
    {
        using ZCCalculador::ZCCalculador;
        QString GetIPServidor() const override { return QStringLiteral("10.0.0.1"); }
        QString GetIPCliente() const override { return QStringLiteral("::1"); }
    };
    Calculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
    QCOMPARE(calculador.Calcular(ZCFormula("serverIp()+\" \"+clientIp()")).GetTexto(), QStringLiteral("10.0.0.1 ::1"));
}

void tst_funciones::ficheros()
{
    QTemporaryDir carpeta;
    const QString ruta = carpeta.filePath("nota.txt");
    QFile fichero(ruta);
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    fichero.write("\xEF\xBB\xBF"
                  "Peña");
    // Writes what is still in the buffer; before that the size and the text read below could fall
    // short.
    fichero.close();

    ZCCalculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
    calculador.m_bLeeFicheros = true;
    // Takes the formula by value because replace changes it in place, putting the real path
    // wherever %1 stands.
    const auto texto = [&](QString formula) {
        return TextoPlano(calculador.Calcular(ZCFormula(formula.replace("%1", ruta))));
    };
    // The file has 8 bytes, 3 of the mark and 5 of Peña with its two-byte ñ, and existsFile adds
    // 1.
    QCOMPARE(texto("existsFile(\"%1\")+fileSize(\"%1\")"), QString("9"));
    QCOMPARE(texto("existsFile(\"/no/existe\")+fileSize(\"/no/existe\")"), QString("0"));
    QCOMPARE(texto("minutesBetween(fileDate(\"%1\"),now())<2"), QString("1"));
    QVERIFY(calculador.Calcular(ZCFormula("fileDate(\"/no/existe\")")).IsEmpty());
    // The mark at the beginning shows the encoding and must not come out as part of the text.
    QCOMPARE(texto("readText(\"%1\")"), QString::fromUtf8("Peña"));
    // A path that does not exist, a device that never ends and a folder: each must give the error,
    // and the second without being read for ever.
    for (const char* ilegible : {"readText(\"/no/existe\")", "readText(\"/dev/zero\")", "readText(\"/\")"}) {
        QCOMPARE(texto(ilegible), QString("0"));
        QCOMPARE(calculador.GetUltimoError(), QString::fromUtf8("Error: Parámetro ruta incorrecto en readText"));
    }
}

void tst_funciones::valoresHostiles_data()
{
    QTest::addColumn<int>("carpeta");
    // One row for each folder, so a failure names its folder and does not keep the others from
    // being tested.
    for (int carpeta = 0; carpeta < NumeroCarpetas; ++carpeta)
        QTest::newRow(CarpetaDeFunciones(carpeta).nombre) << carpeta;
}

/// Whatever a function is given, it answers soon, with a value of its type or with the text of an error.
void tst_funciones::valoresHostiles()
{
    constexpr int Mega = 128 * 1024, Mezclas = 30, MaximosSegundos = 10;
    QFETCH(int, carpeta);
    // Texts of about 131072 characters in shapes that strain different work: plain letters,
    // digits, long lists, escaped separators, open brackets and marks to fill in.
    const QVector<ZCDato> enormes = {
        QString(Mega, 'a'),
        QString(Mega, '9'),
        QString("1;").repeated(Mega / 2),
        QString("a\\;\";").repeated(Mega / 5),
        QString("(").repeated(Mega),
        QString("%1#").repeated(Mega / 3),
    };
    // Limits and oddities of each type: half an emoji, decimals near the ends of the exponent, NaN
    // and infinity, null dates and the hour after a clock change.
    const QVector<ZCDato> valores = {
        QString(),
        QString(" "),
        QString(QChar(0xD83D)),
        QString::fromUtf8("😀"),
        QString("2026-03-15"),
        QString("8:05"),
        QString("01-06;2026-01-06"),
        0,
        1,
        2,
        -1,
        40,
        ZCDecimal("0.5"),
        ZCDecimal("1E+6100"),
        ZCDecimal("-1E+6100"),
        ZCDecimal("1E-6100"),
        2147483647,
        ZCDecimalPartes::NaN(),
        ZCDecimalPartes::Infinito(true),
        QDate(),
        QDate(1, 1, 1),
        QDate(9999, 12, 31),
        QTime(),
        QTime(23, 59, 59),
        QDateTime(),
        QDateTime(QDate(2026, 3, 29), QTime(3, 0)),
    };
    std::minstd_rand azar(7);
    ZCCalculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
    // A failed QVERIFY2 leaves only this lambda and not the test, so the loop below has to look at
    // currentTestFailed by itself.
    const auto prueba = [&](const FuncionFormula& funcion, QVector<ZCDato> argumentos) {
        ZCDato resultado;
        // Counts the processor time of this process, so a busy machine does not make a function
        // look slow.
        const std::clock_t empieza = std::clock();
        try {
            LlamaFuncion(funcion, calculador, argumentos.data(), argumentos.size(), resultado);
            // This letter of tipos is the type promised for the result. With v or i whatever type
            // is accepted, l is delivered as text, and the others must match the letter that the
            // type number picks from "ntdhm".
            const char letra = funcion.tipos[funcion.Maximo() + 1];
            QVERIFY2(letra == 'v' || letra == 'i' || "ntdhm"[resultado.GetTipo()] == (letra == 'l' ? 't' : letra),
                     funcion.nombre);
        } catch (const QString& error) {
            QVERIFY2(!error.isEmpty(), funcion.nombre);
        }
        QVERIFY2((std::clock() - empieza) / CLOCKS_PER_SEC < MaximosSegundos, funcion.nombre);
    };
    for (int i = 0; i < CarpetaDeFunciones(carpeta).n; ++i) {
        const FuncionFormula& funcion = CarpetaDeFunciones(carpeta).filas[i];
        if (!funcion.cuerpo)
            continue;
        const auto mezcla = [&](int n) {
            QVector<ZCDato> argumentos;
            while (argumentos.size() < n)
                argumentos.append(valores.at(int(azar() % valores.size())));
            return argumentos;
        };
        // Goes through each permitted number of arguments with 30 mixtures; without arguments
        // there is only one possible call, so one is enough.
        for (int n = funcion.minimo; n <= funcion.Maximo(); ++n) {
            for (int j = 0; j < (n ? Mezclas : 1); ++j)
                prueba(funcion, mezcla(n));
        }
        for (const ZCDato& valor : valores)
            prueba(funcion, QVector<ZCDato>(funcion.Maximo(), valor));
        // A function without parameters is left out, as the remainder below would divide by zero.
        // The huge text changes position with j, and in the second call it fills all the required
        // arguments.
        for (int j = 0; j < enormes.size() && funcion.Maximo() > 0; ++j) {
            QVector<ZCDato> argumentos = mezcla(funcion.Maximo());
            argumentos[j % argumentos.size()] = enormes.at(j);
            prueba(funcion, argumentos);
            prueba(funcion, QVector<ZCDato>(funcion.minimo, enormes.at(j)));
        }
        if (QTest::currentTestFailed())
            return;
    }
}

QTEST_GUILESS_MAIN(tst_funciones)
#include "tst_funciones.moc"
