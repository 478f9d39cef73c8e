/*
 * Each run draws a table from a seed, writes random records to it through the real storage, and
 * keeps the expected result in plain maps. Modelo owns the one random generator and hands out
 * fields and values, so a seed always repeats the same run as long as the order of the draws stays
 * the same. The test adds and changes records first, then reads them all back, then compares index
 * order, key positions and word searches with what the maps foretell. Expected order rests on
 * vectors of numbers compared element by element, never on the bytes of a key.
 */
#include "BaseDePrueba.h"

#include "core/records/Claves.h"
#include "core/values/Empaqueta.h"
#include "core/values/Flujo.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QTest>

#include <algorithm>
#include <set>

/// Tables, records and searches at random, beside a model that knows values and
/// nothing of bytes.
class tst_registros_azar : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test finds this by its _data suffix and runs it before tablas, which is then called once
    // for each row. The rows need a uint column named semilla.
    void tablas_data();
    void tablas();
};

namespace {

/// A value as it should read back, and what decides its place among others: an
/// empty one comes first.
struct Valor
{
    ZCDato dato;
    // Compared element by element, so an empty vector precedes all others and a text precedes any
    // longer text that begins with it.
    QVector<qint64> orden;
    bool sinLlenar = false; ///< a signed number, whose 0 has another key
};

using Fila = QVector<Valor>;
using Orden = QVector<QVector<qint64>>;

struct Modelo
{
    QRandomGenerator azar;
    // In the order in which the table gets them, so an index here is also the field index in the
    // record.
    QVector<DatosCampo> campos;

    template<class T>
    T Uno(std::initializer_list<T> opciones)
    {
        return *(opciones.begin() + azar.bounded(int(opciones.size())));
    }

    DatosCampo Campo(const char* id)
    {
        const auto tipo = EMITipoCampo(azar.bounded(tcObjeto));
        DatosCampo campo{id, tipo, 1};
        switch (tipo) {
        // Packed texts get whole groups of bytes, so the capacity in Texto divides without a
        // remainder: 7 bytes hold 8 characters, 3 bytes hold 4 and 2 bytes hold 3. A length of 14
        // here gives 16 characters.
        case tcAlfa128: campo.longitud = 7 * (1 + azar.bounded(3)); break;
        case tcAlfa64: campo.longitud = 3 * (1 + azar.bounded(5)); break;
        case tcAlfa40:
        case tcAlfaUtf16: campo.longitud = 2 * (1 + azar.bounded(6)); break;
        case tcAlfa256:
        case tcAlfaLatin1: campo.longitud = 1 + azar.bounded(12); break;
        case tcFecha:
        case tcHora: campo.longitud = 3; break;
        case tcTiempo: campo.longitud = 4; break;
        case tcNumerico:
            campo.longitud = 1 + azar.bounded(10);
            campo.decimales = azar.bounded(4);
            campo.signo = azar.bounded(2);
            break;
        default: break;
        }
        return campo;
    }

    /// A formula field that reads another one.
    static DatosCampo Formula(const char* id, const DatosCampo& leido, const char* formula)
    {
        // Hours and moments share one formula type, and whatever is neither text, date nor time is
        // read as a number.
        const EMITipoCampo tipo = EsCampoAlfabetico(leido.tipo)                    ? tcFormulaAlfabetica
                                  : leido.tipo == tcFecha                          ? tcFormulaFecha
                                  : leido.tipo == tcHora || leido.tipo == tcTiempo ? tcFormulaTiempo
                                                                                   : tcFormulaNumerica;
        return {id, tipo, 0, leido.decimales, leido.signo, formula};
    }

    // Puts the text to write in escrito, which must come in empty, and returns what should be
    // read: cut to the capacity, and without trailing spaces except in UTF-16.
    Valor Texto(const DatosCampo& campo, QString& escrito)
    {
        static const QString letras[] = {QStringLiteral("aÁbçÑñzZ 0-9€"), QStringLiteral("aÁbçÑñzZ 0-9ü"),
                                         QStringLiteral("ABÇÑZ09 -+?"),   QStringLiteral("ABÇÑZ09 -"),
                                         QStringLiteral("aÁbçÑñzZ 0@ý"),  QStringLiteral("aÁñ€Ωλ中 0")};
        // This table and the one above are indexed by the field type, so their six entries must
        // follow the order of the text types in the enumeration.
        const int capacidad[] = {campo.longitud,         campo.longitud / 7 * 8, campo.longitud / 3 * 4,
                                 campo.longitud / 2 * 3, campo.longitud,         campo.longitud / 2};
        const QString& alfabeto = letras[campo.tipo];
        // Up to two characters more than fit, so that cutting is tried too. The first one comes
        // from the first three letters of the alphabet, which keeps a text from beginning with a
        // space.
        for (int n = azar.bounded(capacidad[campo.tipo] + 3); n; --n)
            escrito += alfabeto.at(azar.bounded(escrito.isEmpty() ? 3 : alfabeto.size()));
        const QString guardado = escrito.left(capacidad[campo.tipo]);
        QString leido = guardado;
        while (leido.endsWith(' ') && campo.tipo != tcAlfaUtf16)
            leido.chop(1);
        Valor valor{leido, {}};
        // Packed types sort by their own character codes, the other two by the Unicode value.
        for (const QChar c : qAsConst(leido))
            valor.orden.append(campo.tipo == tcAlfa256   ? GetCodeCharAlfa256(c)
                               : campo.tipo == tcAlfa128 ? GetCodeCharAlfa128(c)
                               : campo.tipo == tcAlfa64  ? GetCodeCharAlfa64(c)
                               : campo.tipo == tcAlfa40  ? GetCodeCharAlfa40(c)
                                                         : int(c.unicode()));
        return valor;
    }

    // Writes one decimal more than the field keeps and expects it to be cut, not rounded. With 2
    // decimals, n = -1239 is written as -1.239 and must read as -1.23.
    Valor Numero(const DatosCampo& campo, QString& escrito)
    {
        // One digit more than the field keeps.
        qint64 n = qint64(azar.generate64() >> (1 + azar.bounded(62)));
        // The shift above is at least 1, so n fits in 63 bits and can change its sign without
        // overflow.
        if (azar.bounded(2))
            n = -n;
        const auto texto = [](qint64 entero, int decimales) {
            // Zeros on the left leave at least one digit before the point: 5 with 3 decimals
            // becomes 0005 and then 0.005.
            const QString cifras = QString::number(qAbs(entero)).rightJustified(decimales + 1, '0');
            return QString(entero < 0 ? "-" : "") + cifras.left(cifras.size() - decimales) + '.' +
                   cifras.right(decimales);
        };
        escrito = texto(n, campo.decimales + 1);
        n /= 10;
        if (campo.longitud < 8) {
            // Values out of range are expected at the nearest limit. One byte gives 0 to 255
            // without sign and -127 to 127 with it; -128 is not used. From 8 bytes on the shift
            // would overflow, and n fits anyway, so only a negative in an unsigned field needs
            // changing.
            const qint64 maximo = (qint64(1) << (8 * campo.longitud - (campo.signo ? 1 : 0))) - 1;
            n = qBound(campo.signo ? -maximo : 0, n, maximo);
        } else if (!campo.signo) {
            n = qMax(n, qint64(0));
        }
        Valor valor;
        ZCDecimal numero;
        numero.setFromString(texto(n, campo.decimales));
        valor.dato = numero;
        // An unsigned 0 has the same key as an empty field, so its order stays empty. A signed 0
        // needs its own place between the negatives and the positives.
        if (n || campo.signo)
            valor.orden = {n};
        return valor;
    }

    /// Writes a value of the field's type, now and then none, and tells what must
    /// be read.
    Valor Escribe(ZCRegistro& registro, int i)
    {
        const DatosCampo& campo = campos.at(i);
        QString escrito;
        if (EsCampoAlfabetico(campo.tipo)) {
            const Valor valor = Texto(campo, escrito);
            registro.SetCampo(i, escrito);
            return valor;
        }
        // One value in eight is left empty. Texts don't need this, as Texto can already draw a
        // length of 0.
        if (!azar.bounded(8)) {
            registro.SetCampo(i, QString());
            // What an empty field reads as depends on its type: no date, but midnight for an hour,
            // the epoch for a moment and 0 for the rest.
            Valor valor{campo.tipo == tcFecha    ? ZCDato(QDate())
                        : campo.tipo == tcHora   ? ZCDato(QTime(0, 0))
                        : campo.tipo == tcTiempo ? ZCDato(QDateTime::fromTime_t(0))
                                                 : ZCDato(0),
                        {},
                        campo.tipo == tcNumerico && campo.signo};
            return valor;
        }
        switch (campo.tipo) {
        case tcNumerico: {
            const Valor valor = Numero(campo, escrito);
            registro.SetCampo(i, escrito);
            return valor;
        }
        case tcFecha: {
            const QDate fecha = QDate(1900, 1, 1).addDays(azar.bounded(80000));
            // Half of the dates go in as ISO text, which must give the same value as the date
            // itself.
            registro.SetCampo(i, azar.bounded(2) ? ZCDato(fecha) : ZCDato(fecha.toString(Qt::ISODate)));
            return {fecha, {fecha.toJulianDay()}};
        }
        case tcHora: {
            // Starts at one second, because midnight is what an empty hour reads as. The moments
            // below leave out 0 for the same reason.
            const QTime hora = QTime(0, 0).addSecs(1 + azar.bounded(86399));
            registro.SetCampo(i, hora);
            return {hora, {QTime(0, 0).secsTo(hora)}};
        }
        case tcTiempo: {
            const uint segundos = 1 + azar.bounded(0xFFFFFFF0u);
            registro.SetCampo(i, QDateTime::fromTime_t(segundos));
            return {QDateTime::fromTime_t(segundos), {segundos}};
        }
        default: {
            const bool si = azar.bounded(2);
            registro.SetCampo(i, si);
            // False shares its key with an empty field, so it has no order of its own.
            return {ZCDato(si), si ? QVector<qint64>{1} : QVector<qint64>()};
        }
        }
    }
};

// One vector per field, even when it is empty, so that a missing first value doesn't move the
// second into its place.
Orden DeCampos(const Fila& fila, const QList<int>& campos)
{
    Orden orden;
    for (int i : campos)
        orden.append(fila.at(i).orden);
    return orden;
}

/// In a list a number that nobody has filled in comes directly before 0, where the key begins with it.
Orden EnLista(const Fila& fila, const QList<int>& campos)
{
    Orden orden = DeCampos(fila, campos);
    // {-1, 1} falls after {-1} and before {0}. The loop stops at the first field that is filled
    // in; an empty number behind it keeps its empty order and comes first.
    for (int n = 0; n < campos.size() && fila.at(campos.at(n)).sinLlenar; ++n)
        orden[n] = {-1, 1};
    return orden;
}

/// The words whose bits are set.
QString Palabras(int cuales)
{
    // The position of a word is its bit: 5 gives "rojo, azul", and 0 gives an empty text.
    static const char* const palabras[] = {"rojo", "verde", "azul", "gris"};
    QStringList texto;
    for (int c = 0; c < 4; ++c)
        if (cuales & 1 << c)
            texto.append(palabras[c]);
    return texto.join(QStringLiteral(", "));
}

} // namespace

void tst_registros_azar::tablas_data() { PonSemillas(40); }

void tst_registros_azar::tablas()
{
    QFETCH(uint, semilla);
    Modelo modelo{QRandomGenerator(semilla), {}};
    // A reference, as a copy would repeat the numbers that the model draws.
    QRandomGenerator& azar = modelo.azar;
    CajaDePrueba caja;
    BaseDePrueba base;

    ZCMapObjeto* maestra = caja.Tabla("MAESTRA");
    PonCampo(maestra, {"ID", tcNumerico, 2});
    PonCampo(maestra, {"NAME", tcAlfa256, 10});
    PonIndice(maestra, "ID", tiClaveUnica, {"ID"});
    // The numbers are 3, 6, 9, 12 and 15, the same ones that the links take later, so every link
    // finds its record.
    for (int n = 1; n <= 5; ++n) {
        FichaDePrueba ficha(base, maestra);
        ficha.Pon("ID", QString::number(n * 3));
        ficha.Pon("NAME", QStringLiteral("n%1").arg(n * 3));
        QVERIFY(ficha.Agregar(0));
    }

    static const char* const ids[] = {"A", "B", "C", "D", "E", "F", "G", "H"};
    ZCMapObjeto* tabla = caja.Tabla("T");
    for (const char* id : ids)
        modelo.campos.append(modelo.Campo(id));
    // Three that an index holds as alternatives of each other.
    DatosCampo alternativa = modelo.Campo("M1");
    // Drawn again until it is a text. M2 and M3 keep the type and double the length each time,
    // which still gives whole groups for the packed types.
    while (!EsCampoAlfabetico(alternativa.tipo))
        alternativa = modelo.Campo("M1");
    modelo.campos.append(alternativa);
    for (const char* id : {"M2", "M3"}) {
        alternativa.id = id;
        alternativa.longitud *= 2;
        modelo.campos.append(alternativa);
    }
    const int nCampos = modelo.campos.size();
    // These eleven must go in before any other field, because Escribe uses the model's index on
    // the record.
    for (const DatosCampo& campo : qAsConst(modelo.campos))
        PonCampo(tabla, campo);
    // The link, the words and the notes take positions 11 to 13, and the formulas 14 to 21. The
    // reading loop below counts on this.
    PonEnlace(tabla, "ENLACE", maestra);
    PonCampo(tabla, {"PALABRAS", tcAlfa256, 30});
    *static_cast<qint8*>(PonCampo(tabla, {"NOTAS", tcObjeto, 8})->GetDataPropiedad(Campo_Objeto)) = qint8(coTexto);
    static const char* const formulas[] = {"#A", "#B", "#C", "#D", "#E", "#F", "#G", "#H"};
    for (int i = 0; i < 8; ++i)
        PonCampo(tabla, modelo.Formula(formulas[i], modelo.campos.at(i), formulas[i]));

    // The fields of an index that takes each key once, and of one that repeats
    // them and holds a part of the records.
    const auto partes = [&azar] {
        // Gives one to three positions among A to H. The limit is drawn again at each turn, and a
        // field may come twice.
        QList<int> campos;
        while (campos.size() < 1 + azar.bounded(3))
            campos.append(azar.bounded(8));
        return campos;
    };
    const auto indice = [&](const char* id, EMITipoIndice tipo, const QList<int>& campos) {
        QList<const char*> nombres;
        for (int i : campos)
            nombres.append(ids[i]);
        return PonIndice(tabla, id, tipo, nombres);
    };
    const QList<int> unicos = partes(), repetidos = partes();
    indice("UNICO", tiClaveUnica, unicos);
    ZCMapObjeto* condicionado = indice("REPE", tiAceptaRepetidas, repetidos);
    // Links go from 3 to 15, so some limits let no record in, such as "less than 2", and the index
    // must then be empty.
    const int minimo = azar.bounded(16);
    const bool menores = azar.bounded(2);
    *static_cast<ZCFormula*>(condicionado->GetDataPropiedad(Indice_CondicionParaIndexar)) =
        ZCFormula(QStringLiteral("#ENLACE%1%2").arg(menores ? '<' : '>').arg(minimo));
    // The first three parts are alternatives, each giving a key of its own, followed by the first
    // field of UNICO.
    ZCMapObjeto* multiple = PonIndice(tabla, "MULTI", tiMultiplesClaves, {"M1", "M2", "M3", ids[unicos.first()]});
    *static_cast<quint8*>(multiple->GetDataPropiedad(Indice_NumeroClaves)) = 3;
    // The formula turns the sign of the link around, so the highest link comes first.
    PonParte(PonIndice(tabla, "AL_REVES", tiAceptaRepetidas, {}), mpiFormula, cpiNumero, 2, "", "0-#ENLACE", 0, true);
    PonIndice(tabla, "WORDS", tiPalabras, {"PALABRAS", "NOTAS"});
    PonIndice(tabla, "PARTS", tiTrozosDePalabras, {"PALABRAS", "NOTAS"});

    struct Resto
    {
        int enlace = 0;
        int palabras = 0; ///< as bits, in the field of that name
        int notas = 0;    ///< and in the object field
        // The word indices cover both fields, so a word counts wherever it is: 3 in one and 6 in
        // the other make 7.
        int Todas() const { return palabras | notas; }
    };
    QMap<zdir, Fila> filas;
    QMap<zdir, Resto> restos;
    // The unique index as the model sees it. It must change together with the two maps above, and
    // only after the table has accepted a record.
    std::map<Orden, zdir> porUnico;
    FichaDePrueba ficha(base, tabla);
    for (int vuelta = 0; vuelta < 60; ++vuelta) {
        // A new record, or a change of one that is there.
        zdir n = filas.isEmpty() || azar.bounded(3) ? 0 : filas.keys().at(azar.bounded(filas.size()));
        if (n)
            QVERIFY(ficha.Leer(n));
        else
            ficha.Init();
        // A copy, so a refused write leaves the known values as they were. A change starts from
        // them, since about half of the fields aren't written again.
        Fila fila = filas.value(n, Fila(nCampos));
        for (int i = 0; i < nCampos; ++i)
            if (!n || azar.bounded(2))
                fila[i] = modelo.Escribe(*ficha.GetRegistro(), i);
        Resto resto = restos.value(n);
        resto.enlace = 3 * (1 + azar.bounded(5));
        resto.palabras = azar.bounded(16);
        ficha.Pon("ENLACE", QString::number(resto.enlace));
        ficha.Pon("PALABRAS", Palabras(resto.palabras));
        // A content that was never asked for stays.
        if (n && azar.bounded(2)) {
            // Taking the content out of the record before saving must not erase the stored one, so
            // the expected notes stay too.
            ficha.GetRegistro()->EliminarCampoObjeto(Id("NOTAS"));
        } else {
            resto.notas = azar.bounded(16);
            ficha.Pon("NOTAS", Palabras(resto.notas));
        }

        const Orden clave = DeCampos(fila, unicos);
        const auto otra = porUnico.find(clave);
        // A key fits when it is free or already belongs to this record. Empty values count as
        // well: two records with all the key fields empty clash.
        const bool cabe = otra == porUnico.end() || otra->second == n;
        QCOMPARE(n ? ficha.Modificar(0) : ficha.Agregar(0), cabe);
        if (!cabe)
            continue;
        // Needs the old values, so it goes before the insert below. A key left behind would make
        // later records look like repeats.
        if (n)
            porUnico.erase(DeCampos(filas.value(n), unicos));
        // A new record has its number only once it has been added.
        n = ficha.GetRegistro()->GetDir();
        filas.insert(n, fila);
        restos.insert(n, resto);
        porUnico[clave] = n;
    }

    // Values, also after a journey.
    for (auto fila = filas.cbegin(); fila != filas.cend(); ++fila) {
        QVERIFY(ficha.Leer(fila.key()));
        QByteArray bytes;
        QDataStream salida(&bytes, QIODevice::WriteOnly);
        ficha.GetRegistro()->SaveBinary(salida);
        QDataStream entrada(bytes);
        // Loaded over the same record, so all the checks below see what came out of the bytes.
        QVERIFY(ficha.GetRegistro()->LoadBinary(entrada));
        const int primeraFormula = nCampos + 3;
        for (int i = 0; i < primeraFormula + 8; ++i) {
            if (i >= nCampos && i < primeraFormula)
                continue;
            // A formula must give the value of the field it reads: position 14 is checked against
            // field 0, 15 against field 1.
            Valor esperado = fila->at(i < nCampos ? i : i - primeraFormula);
            // To a formula an empty moment is none.
            if (i >= nCampos && esperado.dato.GetTipo() == ZCDato::Tiempo && esperado.orden.isEmpty())
                esperado.dato = QDateTime();
            ZCDato valor;
            ficha.GetRegistro()->GetCampo(i, valor);
            // The type is checked along with the value, so that an equality between different
            // types doesn't pass.
            QVERIFY2(valor.GetTipo() == esperado.dato.GetTipo() && valor == esperado.dato,
                     qPrintable(QStringLiteral("%1 type %2: %3, not %4")
                                    .arg(i)
                                    .arg(modelo.campos.value(i).tipo)
                                    .arg(valor.GetTexto(), esperado.dato.GetTexto())));
        }
        const Resto resto = restos.value(fila.key());
        QCOMPARE(ficha.Texto("ENLACE.NAME"), QStringLiteral("n%1").arg(resto.enlace));
        QCOMPARE(ficha.Texto("NOTAS"), Palabras(resto.notas));
    }

    // Keys in the order of the values.
    const TablaDePrueba& t = base.Tabla(tabla);
    ZCTabladir lista;
    QVector<quint32> esperado;
    // An index that repeats keys tells equal ones by the number. Each record comes once.
    const auto comprueba = [&](const char* id, const auto& clavesDe) {
        // Pairs sort by key and then by record number, which puts equal keys in the expected
        // order.
        std::set<std::pair<Orden, zdir>> claves;
        for (auto fila = filas.cbegin(); fila != filas.cend(); ++fila)
            for (const Orden& clave : clavesDe(*fila, restos.value(fila.key())))
                claves.insert({clave, fila.key()});
        esperado.clear();
        for (const auto& clave : claves)
            if (!esperado.contains(clave.second))
                esperado.append(clave.second);
        QVERIFY(t.BusTdParte(Id(id), {}, lista));
        QCOMPARE(lista.GetDirs(), esperado);
    };
    comprueba("UNICO", [&](const Fila& fila, const Resto&) { return QVector<Orden>{EnLista(fila, unicos)}; });
    comprueba("REPE", [&](const Fila& fila, const Resto& resto) {
        // The same condition as the formula of the index. A record that doesn't meet it gives no
        // key at all.
        const bool entra = menores ? resto.enlace < minimo : resto.enlace > minimo;
        return entra ? QVector<Orden>{EnLista(fila, repetidos)} : QVector<Orden>();
    });
    comprueba("AL_REVES", [&](const Fila&, const Resto& resto) { return QVector<Orden>{{{-resto.enlace}}}; });
    comprueba("MULTI", [&](const Fila& fila, const Resto&) {
        QVector<Orden> claves;
        for (int i = 8; i < 11; ++i)
            if (!fila.at(i).orden.isEmpty())
                claves.append(DeCampos(fila, {i, unicos.first()}));
        // With the three alternatives empty there is still one key, with an empty first part, so
        // the record doesn't drop out of the list.
        return claves.isEmpty() ? QVector<Orden>{DeCampos(fila, {8, unicos.first()})} : claves;
    });

    // All positions, seen from values that are there and from others.
    ZCRegistro buscado(tabla);
    for (int vuelta = 0; vuelta < 30; ++vuelta) {
        Fila fila(nCampos);
        // Odd rounds start from a stored record, even ones from invented values. The first record
        // added can't clash with another, so there is always one to choose.
        const zdir n = vuelta % 2 ? filas.keys().at(azar.bounded(filas.size())) : 0;
        if (n && t.LeeAlmacenado(n, buscado))
            fila = filas.value(n);
        // Only A to H are filled, since UNICO takes its fields from them.
        for (int i = 0; i < 8 && !n; ++i)
            fila[i] = modelo.Escribe(buscado, i);
        QVERIFY(buscado.CalcularClaves(0));
        // UNICO was the first index put in the table, so its key is at position 0.
        const QByteArray clave = buscado.GetKeydirArray(0)->GetClave(0);
        // DeCampos and not EnLista: in these searches an empty signed number goes before all the
        // others, also at the start of the key.
        const auto igual = porUnico.find(DeCampos(fila, unicos));
        const auto mayor = porUnico.upper_bound(DeCampos(fila, unicos));
        const auto noMenor = porUnico.lower_bound(DeCampos(fila, unicos));
        const auto dir = [&](auto i) { return i == porUnico.end() ? 0u : i->second; };
        // There is nothing before the first key, and stepping back from it isn't allowed, so 0
        // stands for not found.
        const zdir menor = noMenor == porUnico.begin() ? 0 : std::prev(noMenor)->second;
        // In the order of EPosicionClave, whose values index it: equal, greater, less, equal or
        // greater, equal or less, first and last. With keys 10 and 20, a search for 15 gives none,
        // 20, 10, 20, 10, 10 and 20.
        const zdir resultados[] = {dir(igual),
                                   dir(mayor),
                                   menor,
                                   dir(noMenor),
                                   igual != porUnico.end() ? igual->second : menor,
                                   porUnico.begin()->second,
                                   std::prev(porUnico.end())->second};
        for (int posicion = clIgual; posicion <= clUltima; ++posicion)
            QCOMPARE(t.BusKeyCual(EPosicionClave(posicion), Id("UNICO"), clave), resultados[posicion]);
    }

    // Words, all of them and any, and pieces of words.
    const auto conPalabras = [&](int buscadas, bool todas) {
        // Comes out in ascending record number, as the map is walked in that order.
        QVector<quint32> dirs;
        for (auto resto = restos.cbegin(); resto != restos.cend(); ++resto)
            if (todas ? (resto->Todas() & buscadas) == buscadas : (resto->Todas() & buscadas) != 0)
                dirs.append(resto.key());
        return dirs;
    };
    const auto halladas = [&lista] {
        // Record numbers must ascend to match conPalabras. The setting is put back because the
        // next search fills the same list.
        lista.SetOrdenado(true);
        const QVector<quint32> dirs = lista.GetDirs();
        lista.SetOrdenado(false);
        return dirs;
    };
    for (int buscadas = 1; buscadas < 16; ++buscadas) {
        // The words are stored in lower case, so this also checks that case doesn't matter.
        const QString texto = Palabras(buscadas).toUpper();
        for (const bool todas : {false, true}) {
            t.BusTdPalabras(Id("WORDS"), texto, todas, lista);
            QCOMPARE(halladas(), conPalabras(buscadas, todas));
        }
        QString trozos;
        for (const QString& palabra : texto.split(QStringLiteral(", ")))
            trozos += palabra.mid(azar.bounded(palabra.size() - 2), 3) + ' ';
        t.BusTdTrozosPalabras(Id("PARTS"), trozos, lista);
        QCOMPARE(halladas(), conPalabras(buscadas, true));
    }
}

QTEST_GUILESS_MAIN(tst_registros_azar)
#include "tst_registros_azar.moc"
