/*
 * Builds the byte keys of indexes, both those stored for a record and those used to search.
 * CalculaClaves gets the parts through a reader, packs them one after another and closes each key
 * with record addresses; indexes of words get one key per distinct word or piece.
 * CalcularBufferClave packs typed values in the same layout, and ClaveBuscada adds the upper end
 * of a range and whether a value can be found at all. Storing and searching have to pack alike,
 * which is why both go through EmpaquetaParte and PalabrasParaIndexar.
 */
#include "core/records/Claves.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCFicha.h"
#include "core/values/Empaqueta.h"
#include "core/values/Textos.h"

#include <QSet>
#include <QtEndian>

#include <algorithm>

namespace {

bool EsTexto(EMITipoCampo tipo) { return EsCampoAlfabetico(tipo) || tipo == tcObjeto; }

/// The bytes of a part; `sitio` holds zeros and is at least as long.
void PonParte(const ZCDisenoParte& parte, ZCLectorClaves& lector, char* sitio, int longitud)
{
    // A direct part takes the reader's bytes as they are; any other is packed from its value.
    if (parte.directa)
        lector.LeeBytes(parte, sitio, longitud);
    else
        EmpaquetaParte(parte, lector.LeeValor(parte), sitio, longitud);
}

void CalculaClavesCon(const ZCDisenoIndice& indice, ZCLectorClaves& lector, zdir n, zdir origen, ZCKeydirArray& claves)
{
    claves = ZCKeydirArray(indice.tipo, indice.longitud);
    // Writes the addresses, high byte first so that they sort by number. The record's address
    // follows the key; with dosDirs the origin fills the last four bytes of the key itself. Unless
    // the key is unique, the record's address also stands before that, so that equal values still
    // give different keys. With a length of 20 and both cases, bytes 12 to 15 hold n, 16 to 19 the
    // origin and 20 to 23 n again.
    const auto remata = [&](char* clave) {
        char* fin = clave + indice.longitud;
        qToBigEndian<quint32>(n, fin);
        if (indice.dosDirs)
            qToBigEndian<quint32>(origen, fin -= 4);
        if (indice.tipo != tiClaveUnica)
            qToBigEndian<quint32>(n, fin - 4);
    };
    if (indice.EsDePalabras()) {
        QString texto;
        // The space keeps the last word of one part from running into the first of the next. A
        // text without words gives no key.
        for (const ZCDisenoParte& parte : indice.partes)
            texto += lector.LeeTexto(parte) + QLatin1Char(' ');
        for (const QByteArray& palabra : PalabrasParaIndexar(indice, texto)) {
            char* clave = claves.Add();
            std::copy(palabra.cbegin(), palabra.cend(), clave);
            remata(clave);
        }
        return;
    }
    char* clave = claves.Add();
    // Alternative parts share the first `lugar` bytes of the key, so the other parts begin behind
    // that place.
    int pos = indice.lugar;
    for (int p = indice.alternativas; p < indice.partes.size(); ++p) {
        PonParte(indice.partes.at(p), lector, clave + pos, indice.partes.at(p).longitud);
        pos += indice.partes.at(p).longitud;
    }
    remata(clave);
    if (!indice.alternativas)
        return;
    QVector<QByteArray> alternativas;
    for (int p = 0; p < indice.alternativas; ++p) {
        QByteArray bytes(indice.lugar, '\0');
        PonParte(indice.partes.at(p), lector, bytes.data(), std::min(indice.partes.at(p).longitud, indice.lugar));
        // Empty alternatives and repeated ones give no key of their own: A, nothing and A make one
        // key, A and B make two. If all are empty, the key made above stays, with zeros in that
        // place.
        if (bytes.count('\0') != bytes.size() && !alternativas.contains(bytes))
            alternativas.append(bytes);
    }
    // A copy of all that follows the shared place, addresses included, since `clave` moves on to
    // other entries in the loop.
    const QByteArray resto(clave + indice.lugar, claves.LongitudEntrada() - indice.lugar);
    for (int a = 0; a < alternativas.size(); ++a) {
        if (a)
            clave = claves.Add();
        std::copy(alternativas.at(a).cbegin(), alternativas.at(a).cend(), clave);
        std::copy(resto.cbegin(), resto.cend(), clave + indice.lugar);
    }
}

/// Reads the parts of a complex index, which may lie behind links.
class LectorFicha : public ZCLectorClaves
{
public:
    explicit LectorFicha(ZCFicha& ficha) : m_ficha(ficha) {}

    void LeeBytes(const ZCDisenoParte& parte, char* destino, int n) override
    {
        QByteArray bytes;
        m_ficha.GetCampoBuffer(parte.ruta, bytes);
        // Fewer bytes than asked for leave the zeros of the destination as padding.
        std::copy_n(bytes.constData(), std::min(n, bytes.size()), destino);
    }
    ZCDato LeeValor(const ZCDisenoParte& parte) override
    {
        // A formula goes before the path, and is worked out by the calculator of the record being
        // indexed.
        if (!parte.formula.isEmpty())
            return m_ficha.GetCalculador()->Calcular(parte.formula);
        ZCDato valor;
        m_ficha.GetCampo(parte.ruta, valor);
        return valor;
    }
    QString LeeTexto(const ZCDisenoParte& parte) override
    {
        if (!parte.objeto)
            return TextoDeValor(LeeValor(parte));
        ZCIdentificadorPrimario campo;
        const ZCFicha* ficha = m_ficha.LoadCampoObjeto(parte.ruta, campo);
        const ZCCampoObjeto* objeto = ficha ? ficha->GetRegistro()->GetCampoObjeto(campo) : nullptr;
        QString texto;
        // An object that is missing or is no text gives an empty text, and so no words.
        if (objeto && objeto->EsTexto())
            objeto->GetTextoPlano(texto);
        return texto;
    }

private:
    ZCFicha& m_ficha;
};

} // namespace

void EmpaquetaParte(const ZCDisenoParte& parte, const ZCDato& valor, char* destino, int longitud)
{
    // A negative length stands for the part's own. The cases below may write less than n bytes or
    // none, so the destination should hold zeros beforehand.
    const int n = longitud < 0 ? parte.longitud : longitud;
    char bytes[4] = {};
    switch (parte.tipo) {
    case tcNumerico: {
        i128 entero;
        const i128 maximo = MaximoEntero(n, parte.signo);
        // An unsigned part has 0 as its lower limit. A number that cannot be converted within the
        // limits writes nothing, and so looks like an empty part.
        if (n && EnteroDeNumero(valor.GetValor(), parte.decimales, parte.signo ? -maximo : 0, maximo, entero))
            EmpaquetaEntero(entero, parte.signo, destino, n);
        return;
    }
    case tcFecha: EmpaquetaFechaCampo(valor.GetFecha(), bytes); break;
    case tcHora: EmpaquetaHora(valor.GetHora(), bytes); break;
    case tcTiempo: EmpaquetaTiempoCampo(valor.GetTiempo(), bytes); break;
    case tcBooleano: bytes[0] = EsCierto(valor); break;
    default:
        if (EsTexto(parte.tipo))
            EmpaquetaTextoCampo(parte.tipo, TextoDeValor(valor), destino, n);
        return;
    }
    // These types are packed into four bytes at most; a shorter part gets the first ones, and a
    // longer one keeps its tail as it was.
    std::copy_n(bytes, std::min(n, 4), destino);
}

void CalculaClaves(const ZCDisenoIndice& indice, ZCLectorClaves& lector, zdir n, ZCKeydirArray& claves)
{
    // In an index of its own table the record found and the record of origin are the same.
    CalculaClavesCon(indice, lector, n, n, claves);
}

void CalculaClaves(const ZCDisenoIndice& indice, ZCFicha& ficha, ZCKeydirArray& claves)
{
    // Emptied first, so that each early return below leaves no keys rather than old ones.
    claves = ZCKeydirArray(indice.tipo, indice.longitud);
    ZCFicha* buscada = &ficha;
    // Follows the path from master to master. A missing one ends the walk with null, and a path
    // without steps ends at the record itself; neither gives keys.
    if (indice.otraTabla) {
        const QString ruta = indice.resolucion.GetTextoCompacto().mid(1);
        for (const QString& campo : ruta.split(QLatin1Char('.'), Qt::SkipEmptyParts))
            if (buscada)
                buscada = buscada->TicarMaestro(ZCIdentificadorPrimario(campo));
        if (buscada == &ficha)
            return;
    }
    if (!buscada || !buscada->GetRegistro() || !buscada->GetRegistro()->GetDir())
        return;
    // The key leads to the record that was reached, while the parts and the address of origin come
    // from the record given.
    const zdir n = buscada->GetRegistro()->GetDir();
    LectorFicha lector(ficha);
    CalculaClavesCon(indice, lector, n, ficha.GetRegistro()->GetDir(), claves);
}

QVector<QByteArray> PalabrasParaIndexar(const ZCDisenoIndice& indice, const QString& texto)
{
    const bool trozos = indice.tipo == tiTrozosDePalabras;
    QVector<QByteArray> claves;
    QSet<QByteArray> vistas;
    const auto pon = [&](const QString& palabra, int bytes) {
        QByteArray clave(bytes, '\0');
        Empaqueta40(palabra, clave.data(), bytes);
        // Compared after packing, so words that become the same bytes give one key.
        if (vistas.contains(clave))
            return;
        vistas.insert(clave);
        claves.append(clave);
    };
    const auto excluida = [&](const QString& palabra) {
        return indice.listaNegra.contains(palabra, Qt::CaseInsensitive);
    };
    QString escrita, palabra;
    // Goes one step past the end, where the null character closes a word that the text ends with.
    for (int i = 0; i <= texto.size(); ++i) {
        const QChar c = i < texto.size() ? QuitarAcentos(texto.at(i)).toUpper() : QChar();
        if (i < texto.size() && IsCharValidoPalabra(c)) {
            escrita += texto.at(i);
            palabra += c;
            continue;
        }
        if (palabra.isEmpty())
            continue;
        if (trozos) {
            // Pieces of three characters, each one place further on: CASA gives CAS and ASA. The
            // first is taken even if shorter, so DE gives DE.
            for (int j = 0; j == 0 || j + 3 <= palabra.size(); ++j)
                pon(palabra.mid(j, 3), 2);
        } else if (!excluida(escrita) && !excluida(palabra)) {
            pon(palabra, 6);
        }
        escrita.clear();
        palabra.clear();
    }
    return claves;
}

int CalcularBufferClave(const ZCDisenoIndice& indice, const QList<ZCDato>& valores, QByteArray& clave, E_ModoBus modo)
{
    // Starts as zeros over the whole length, which pads short parts and, in the modes not treated
    // at the end, leaves the lowest key with those values.
    clave.fill('\0', indice.longitud);
    int cubiertos = 0;
    if (indice.EsDePalabras()) {
        // Only the first value counts here, and of it only the first word. Without a word nothing
        // is covered.
        const auto palabras =
            PalabrasParaIndexar(indice, valores.isEmpty() ? QString() : TextoDeValor(valores.constFirst()));
        if (!palabras.isEmpty()) {
            clave.replace(0, palabras.constFirst().size(), palabras.constFirst());
            cubiertos = palabras.constFirst().size();
        }
    } else {
        for (int j = 0; j < std::min(valores.size(), indice.PartesParaBuscar()); ++j) {
            const ZCDisenoParte& parte = indice.partes.at(indice.ParteParaBuscar(j));
            // The first value fills the place that the alternatives share. A text may use all of
            // it; other types keep to their own length, but the next part still begins behind the
            // whole place.
            const bool lugar = !j && indice.alternativas;
            const int longitud = lugar ? indice.lugar : parte.longitud;
            EmpaquetaParte(parte, valores.at(j), clave.data() + cubiertos,
                           EsTexto(parte.tipo) ? longitud : std::min(parte.longitud, longitud));
            cubiertos += longitud;
        }
    }
    // With 4 of 16 bytes covered, modoBusParte leaves a prefix of 4 bytes, and modoBusHasta fills
    // the other 12 with FF, above any key that begins with the same 4.
    if (modo == modoBusParte)
        clave.truncate(cubiertos);
    else if (modo == modoBusHasta)
        std::fill(clave.begin() + cubiertos, clave.end(), '\xFF');
    return cubiertos;
}

int CalcularBufferClave(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& id, const QList<ZCDato>& valores,
                        QByteArray& clave, E_ModoBus modo)
{
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    const ZCDisenoIndice* indice = diseno->BuscaIndice(id);
    // -1 tells that there is no such index, unlike 0, where no value covered a byte.
    return indice ? CalcularBufferClave(*indice, valores, clave, modo) : -1;
}

int CalcularBufferClaveIC(const ZCMapObjeto* indice, const QList<ZCDato>& valores, QByteArray& clave, E_ModoBus modo)
{
    return indice ? CalcularBufferClave(ZCDisenoIndice::DeComplejo(indice), valores, clave, modo) : -1;
}

ZCDato ComoDia(const ZCDato& tecleado, const ZCDisenoParte& parte)
{
    const bool esTiempo = parte.tipo == tcTiempo && tecleado.GetTipo() == ZCDato::Tiempo;
    const QDateTime tiempo = esTiempo ? tecleado.GetTiempo() : QDateTime();
    // Midnight exactly is taken for a day without an hour, which HastaFinDelDia can then stretch
    // to its end; 00:01 stays a time.
    return tiempo.isValid() && tiempo.time() == QTime(0, 0) ? ZCDato(tiempo.date()) : tecleado;
}

bool HastaFinDelDia(const ZCDisenoIndice& indice, QList<ZCDato>& valores)
{
    // Only the last value may stand for a whole day, since those before it have to match as they
    // are. The values 7 and 3 May become 7 and 3 May 23:59:59; the result tells whether the list
    // was changed.
    const int j = valores.size() - 1;
    if (j < 0 || j >= indice.PartesParaBuscar() || indice.partes.at(indice.ParteParaBuscar(j)).tipo != tcTiempo ||
        valores.at(j).GetTipo() != ZCDato::Fecha || !valores.at(j).GetFecha().isValid())
        return false;
    valores[j] = ZCDato(QDateTime(valores.at(j).GetFecha(), QTime(23, 59, 59)));
    return true;
}

/// Whether the text of a value ends within its field, where the part holds all of that. Other texts than those that
/// tell one record from all others were cut when they were stored, and are found by the same text again.
static bool CabeEnSuCampo(const ZCDisenoTabla& tabla, const ZCDisenoIndice& indice, const ZCDisenoParte& parte,
                          const ZCDato& valor)
{
    const ZCDisenoTabla::Campo* campo = parte.directa ? tabla.BuscaCampo(parte.campo) : nullptr;
    // True here means that there is nothing to check. What remains are whole text fields that link
    // to a master, and plain ones in an index other than tiAceptaRepetidas.
    if (!campo || !campo->EsAlfabetico() || campo->longitud != parte.longitud ||
        (campo->enlace != cpMaestro && (campo->enlace != cpNinguno || indice.tipo == tiAceptaRepetidas)))
        return true;
    QString texto = TextoDeValor(valor);
    while (texto.endsWith(QLatin1Char(' ')))
        texto.chop(1);
    // Spares the packing: a character takes no more than one byte, or two in UTF-16, so a part of
    // 10 bytes holds any 10 characters, or 5.
    if (texto.size() * (parte.tipo == tcAlfaUtf16 ? 2 : 1) <= parte.longitud)
        return true;
    QByteArray bytes(parte.longitud + 42, '\0'); // whole groups of each alphabet
    EmpaquetaTextoCampo(parte.tipo, texto, bytes.data(), bytes.size());
    // The text was packed with room to spare; a byte other than zero behind the part's length is
    // text that the field could not hold.
    return std::all_of(bytes.cbegin() + parte.longitud, bytes.cend(), [](char c) { return !c; });
}

ClaveBuscada::ClaveBuscada(const ZCMapObjeto* indice, const QList<ZCDato>& valores)
{
    const bool complejo = indice->GetTipo() == moIndiceComplejo;
    const int tipo = complejo ? int(GetTipoIndiceComplejo(indice)) : int(GetTipoIndice(indice));
    palabras = tipo == tiPalabras;
    trozos = tipo == tiTrozosDePalabras;
    // An index of words keeps only the joined text and builds no key here.
    if (palabras || trozos) {
        QStringList textos;
        for (const ZCDato& valor : valores)
            textos.append(valor.GetTexto());
        texto = textos.join(QLatin1Char(' '));
        return;
    }
    const ZCDisenoTabla::Puntero tabla = complejo ? nullptr : ZCDisenoTabla::De(indice->GetObjetoPadre());
    const ZCDisenoIndice* suyo = complejo ? nullptr : tabla->BuscaIndice(indice->GetIdentificador());
    // An index that the layout does not have leaves the key empty.
    if (!complejo && !suyo)
        return;
    const ZCDisenoIndice diseno = complejo ? ZCDisenoIndice::DeComplejo(indice) : *suyo;
    CalcularBufferClave(diseno, valores, clave, modoBusParte);
    // One value too long for its field is enough for no record to match. Complex indexes and those
    // with alternatives are not checked.
    for (int j = 0; tabla && !diseno.alternativas && j < std::min(valores.size(), diseno.PartesParaBuscar()); ++j)
        nadie = nadie || !CabeEnSuCampo(*tabla, diseno, diseno.partes.at(diseno.ParteParaBuscar(j)), valores.at(j));
    // A copy, because HastaFinDelDia changes the last value. `hasta` is filled only when that
    // value is a day in a part that holds a time; the search then runs to the end of that day.
    QList<ZCDato> ultimos = valores;
    if (HastaFinDelDia(diseno, ultimos))
        CalcularBufferClave(diseno, ultimos, hasta, modoBusHasta);
}
