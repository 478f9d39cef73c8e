/*
 * Finds records of a table by one of its indexes, from values that formulas fix and others that
 * somebody types. For keys, Valores makes the list of values, Busca finds the best record and
 * HayOtra says whether another answers as well. For words, Palabras makes the text, ListaPalabras
 * the list, and BuscaEn and HayOtraEn judge it. The last step of either way needs the answer of
 * the one before it. Simple indexes are asked through their table, complex ones by their own
 * reference.
 */
#include "clientgui/runner/dialogs/IndiceBuscado.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/TablaEstructura.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/Claves.h"
#include "core/records/ZCFicha.h"
#include "core/records/ZCIndiceOrdenado.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Textos.h"

#include <algorithm>

// A locator is followed to the index it searches in, either a complex one or one of the table; its
// formulas are kept for Fijas. Given an index itself, there are no formulas and nothing is fixed.
IndiceBuscado::IndiceBuscado(const ZCMapObjeto* objeto, const ZCMapObjeto* tabla) : m_tabla(tabla)
{
    m_indice = objeto;
    if (objeto->GetTipo() == moIndiceLocalizador) {
        m_localizador = objeto;
        m_resolucion = GetFormulasDeResolucionIndiceLocalizador(objeto);
        m_indice = GetComplejidadIndiceIndiceLocalizador(objeto) == griComplejo
                       ? GetEstibador()->GetObjeto(moIndiceComplejo, GetIndiceComplejoIndiceLocalizador(objeto))
                       : tabla->GetObjeto(moIndice, GetIndiceIndiceLocalizador(objeto));
    }
    // The locator may name an index that does not exist. m_indice is then null and the design
    // stays empty.
    if (!m_indice)
        return;
    m_complejo = m_indice->GetTipo() == moIndiceComplejo;
    // A simple index has to be in the design of this table.
    m_diseno = m_complejo ? ZCDisenoIndice::DeComplejo(m_indice)
                          : *ZCDisenoTabla::De(tabla)->BuscaIndice(m_indice->GetIdentificador());
}

const ZCMapObjeto* IndiceBuscado::GetFormulario() const
{
    return m_localizador ? GetEstibador()->GetObjeto(moFormulario, GetFormularioIndiceLocalizador(m_localizador))
                         : nullptr;
}

// Values

QList<ZCDato> IndiceBuscado::Fijas(ZCProcesador& calcula) const
{
    // A key is filled from its front, so the first part without a formula ends the list: with
    // formulas for the first and the third part only the first is fixed.
    QList<ZCDato> valores;
    for (int j = 0; j < m_diseno.PartesParaBuscar(); ++j) {
        const ZCFormula formula = m_resolucion.value(m_diseno.ParteParaBuscar(j));
        if (formula.isEmpty())
            break;
        valores.append(CalculaOFalla(calcula, formula, m_localizador));
    }
    return valores;
}

// `j` counts the parts that are searched by; ParteParaBuscar gives the place in the design. A
// formula of the part goes first, then the field by its position, and for complex indexes the
// path. False when the value is empty.
bool IndiceBuscado::LeeParte(ZCProcesadorFicha& ficha, int j, ZCDato& valor) const
{
    const ZCDisenoParte& parte = m_diseno.partes.at(m_diseno.ParteParaBuscar(j));
    ZCFicha& suya = *ficha.GetFicha();
    if (!parte.formula.isEmpty())
        valor = CalculaOFalla(ficha, parte.formula, m_indice);
    else if (parte.campo >= 0 && !m_complejo)
        suya.GetCampo(parte.campo, valor);
    else
        suya.GetCampo(parte.ruta, valor);
    return !valor.IsEmpty();
}

void IndiceBuscado::PonFijas(ZCProcesador& calcula, ZCProcesadorFicha& ficha) const
{
    // Calculated before the record is changed, so that the fields are then set together. Complex
    // indexes set none, and neither does a part without a field.
    const QList<ZCDato> fijas = Fijas(calcula);
    ficha.GetFicha()->CambiaJuntos([&] {
        for (int j = 0; j < fijas.size() && !m_complejo; ++j) {
            const int campo = m_diseno.partes.at(m_diseno.ParteParaBuscar(j)).campo;
            if (campo >= 0)
                ficha.GetFicha()->SetCampo(campo, fijas.at(j));
        }
    });
}

// Keys

QByteArray IndiceBuscado::Comienzo(ZCProcesador& calcula) const
{
    QByteArray clave;
    // Made of the fixed parts alone, as the beginning that Lista takes.
    CalcularBufferClave(m_diseno, Fijas(calcula), clave, modoBusParte);
    return clave;
}

// With a first part fixed, the text becomes the second. If it does not fit the type of its part
// the result is empty, even when parts are fixed; nothing can be searched with it then.
QList<ZCDato> IndiceBuscado::Valores(ZCProcesador& calcula, const QString& tecleado) const
{
    QList<ZCDato> valores = Fijas(calcula);
    // With all parts fixed the text takes the place of the last one.
    if (!valores.isEmpty() && valores.size() == m_diseno.PartesParaBuscar())
        valores.removeLast();
    const ZCDisenoParte parte = m_diseno.partes.value(m_diseno.ParteParaBuscar(valores.size()));
    ZCDato valor(tecleado.trimmed());
    if (!HazValor(parte.tipo, parte.decimales, valor).isEmpty())
        return {};
    valores.append(ComoDia(valor, parte));
    return valores;
}

QList<ZCDato> IndiceBuscado::Valores(ZCProcesador& calcula, ZCProcesadorFicha& tecleado) const
{
    QList<ZCDato> valores = Fijas(calcula);
    ZCDato valor;
    // The first empty part ends the key, even if later ones are filled: of three parts with the
    // second empty only the first is used.
    while (valores.size() < m_diseno.PartesParaBuscar() && LeeParte(tecleado, valores.size(), valor))
        valores.append(ComoDia(valor, m_diseno.partes.at(m_diseno.ParteParaBuscar(valores.size()))));
    return valores;
}

QString IndiceBuscado::Palabras(ZCProcesador& calcula, ZCProcesadorFicha& tecleado) const
{
    QStringList textos;
    for (const ZCDato& valor : Fijas(calcula))
        textos.append(valor.GetTexto());
    ZCDato valor;
    // Unlike in a key, an empty part is passed over and the later ones still count, because words
    // need no place.
    for (int j = textos.size(); j < m_diseno.PartesParaBuscar(); ++j) {
        if (LeeParte(tecleado, j, valor))
            textos.append(valor.GetTexto());
    }
    return textos.join(QLatin1Char(' '));
}

// Searches

bool IndiceBuscado::Lista(ZCMainSucursalRunData& datos, const QByteArray& comienzo, ZCTabladir& lista) const
{
    return m_complejo ? datos.BusTdParteIC(m_indice->GetFullID(), comienzo, lista)
                      : datos.BusTdParte(m_tabla->GetIdentificador(), m_diseno.id, comienzo, lista);
}

bool IndiceBuscado::ListaPalabras(ZCMainSucursalRunData& datos, QString palabras, ZCTabladir& lista) const
{
    // Works on the copy in the parameter; the caller's text stays as it was typed.
    IgualaLetras(palabras, nullptr);
    const ZCIdentificadorRef ref = m_indice->GetFullID();
    const ZCIdentificadorPrimario& tabla = m_tabla->GetIdentificador();
    if (m_diseno.tipo == tiPalabras)
        return m_complejo ? datos.BusTdPalabrasIC(ref, palabras, true, lista)
                          : datos.BusTdPalabras(tabla, m_diseno.id, palabras, true, lista);
    return m_complejo ? datos.BusTdTrozosPalabrasIC(ref, palabras, lista)
                      : datos.BusTdTrozosPalabras(tabla, m_diseno.id, palabras, lista);
}

zdir IndiceBuscado::BusKey(ZCMainSucursalRunData& datos, int posicion, const QByteArray& clave,
                           QByteArray* hallada) const
{
    return m_complejo ? datos.BusKeyCualIC(posicion, m_indice->GetFullID(), clave, hallada)
                      : datos.BusKeyCual(posicion, m_tabla->GetIdentificador(), m_diseno.id, clave, hallada);
}

// Needs at least one value, as the last one decides how to compare. A simple index tries the typed
// values first and falls back on the nearest key. A complex one has only the keys, and judges the
// records behind them itself. A number of 0 means that there is nothing from there on.
FichaBuscada IndiceBuscado::Busca(ZCMainSucursalRunData& datos, const QList<ZCDato>& valores) const
{
    ZCClientFicha ficha(&datos, m_tabla->GetIdentificador());
    // Letters begin a text, and a day its moments; a number is one as it stands.
    QList<ZCDato> ultimos = valores;
    // Changes `ultimos` to the end of the range if the last value is a day; `valores` keeps its
    // beginning.
    const bool dia = HastaFinDelDia(m_diseno, ultimos);
    const bool comienzo =
        dia || EsCampoAlfabetico(m_diseno.partes.value(m_diseno.ParteParaBuscar(valores.size() - 1)).tipo);
    // The first second of a day is no better answer than the others.
    const auto parecidoA = [&](bool misma) {
        const int parecido = ficha.ParecidoA(m_diseno, valores, misma);
        return dia ? qMin<int>(parecido, parecidoComienzo) : parecido;
    };
    if (!m_complejo && ficha.BuscaLeeTecleada(m_diseno.id, valores, comienzo))
        return {ficha.GetDir(), parecidoA(!comienzo)};
    QByteArray clave, hallada;
    // So many bytes of the key come from the values; only these may be compared with the key
    // found.
    const int iguales = CalcularBufferClave(m_diseno, valores, clave, modoBusDesde);
    const FichaBuscada cercana{BusKey(datos, clIgualOMayor, clave, &hallada)};
    if (!m_complejo || !cercana.n)
        return cercana;
    const bool misma = hallada.startsWith(clave.left(iguales));
    // The record itself cannot be compared then, so the keys decide, and the answer is never
    // better than parecidoComienzo. For a day any key up to its end will do.
    if (m_diseno.otraTabla) { // what it is found by lies in another record
        QByteArray hasta;
        CalcularBufferClave(m_diseno, ultimos, hasta, modoBusHasta);
        return {cercana.n, misma || (dia && hallada <= hasta) ? parecidoComienzo : parecidoNada};
    }
    ZCTabladir lista;
    // Several records may share this beginning, and the first of them need not be the most alike.
    // If the nearest key begins otherwise, only its record is looked at.
    if (misma)
        Lista(datos, clave.left(iguales), lista);
    else
        lista.Add(cercana.n);
    // LeeLaMasParecida leaves the best record in `ficha`, so asking once more afterwards gives the
    // value for that one.
    const auto parecido = [&] { return parecidoA(misma); };
    return ficha.LeeLaMasParecida(lista, comienzo ? parecidoComienzo : parecidoPlegado, parecido)
               ? FichaBuscada{ficha.GetDir(), parecido()}
               : cercana;
}

/// "941555028" as people write it. What is still being typed has the first groups.
static QStringList EnGrupos(const QString& digitos)
{
    // The plain digits come first, then up to nine forms. With a space they are "941 555 028",
    // "941 55 50 28" and "94 155 50 28".
    QStringList textos{digitos};
    for (const QChar separador : {' ', '-', '.'})
        for (const std::initializer_list<int> grupos : {std::initializer_list<int>{3, 3}, {3, 2, 2}, {2, 3, 2}}) {
            QString texto = digitos;
            int sitio = 0;
            for (const int grupo : grupos)
                if ((sitio += grupo) < texto.size())
                    texto.insert(sitio++, separador);
            if (!textos.contains(texto))
                textos.append(texto);
        }
    return textos;
}

// Changes the last value to the form in which a record has it, and only when it returns true. The
// parts before it are searched as they are.
bool IndiceBuscado::AgrupaComoGuardado(ZCMainSucursalRunData& datos, QList<ZCDato>& valores) const
{
    constexpr int cifras = 6; // fewer are no number that is called
    if (m_complejo || valores.isEmpty() ||
        !EsCampoAlfabetico(m_diseno.partes.value(m_diseno.ParteParaBuscar(valores.size() - 1)).tipo))
        return false;
    QString digitos = valores.constLast().GetTexto();
    // "+34 941 555 028" loses all up to the first space. Without a space nothing is cut, the plus
    // stays, and the test for digits below turns the text down.
    if (digitos.startsWith('+')) // a country, which people at home leave out
        digitos.remove(0, digitos.indexOf(' ') + 1);
    for (const QChar separador : {' ', '-', '.'})
        digitos.remove(separador);
    if (digitos.size() < cifras || !std::all_of(digitos.cbegin(), digitos.cend(), [](QChar c) { return c.isDigit(); }))
        return false;
    ZCClientFicha ficha(&datos, m_tabla->GetIdentificador());
    for (const QString& texto : EnGrupos(digitos)) {
        const QList<ZCDato> otros = valores.mid(0, valores.size() - 1) + QList<ZCDato>{ZCDato(texto)};
        // The first form that finds a record wins, so a number stored in plain digits goes before
        // a grouped one.
        if (ficha.BuscaLeeEntera(m_diseno.id, otros, true)) {
            valores = otros;
            return true;
        }
    }
    return false;
}

/// Those that answer as well as the best one, or at all when it is not the whole.
static int MinimoDeOtra(const FichaBuscada& mejor, int alguno)
{
    // From parecidoPlegado on, another one has to be as good as the best. Below that the limit
    // given by the caller is enough.
    return mejor.parecido >= parecidoPlegado ? mejor.parecido : alguno;
}

// Takes the same values as Busca and its answer. Gathers those that share the key, the next one
// behind them if the best is no full answer, and sees whether one of them is good enough.
bool IndiceBuscado::HayOtra(ZCMainSucursalRunData& datos, const QList<ZCDato>& valores, const FichaBuscada& mejor) const
{
    // Comparing would mean reading the other table, so it says yes without looking.
    if (m_diseno.otraTabla)
        return true;
    ZCTabladir otras;
    QByteArray clave;
    const int iguales = CalcularBufferClave(m_diseno, valores, clave, modoBusHasta);
    ZCClientFicha ficha(&datos, m_tabla->GetIdentificador());
    // In a unique index nobody else has the same key, so there is nothing to gather.
    if (m_diseno.tipo != tiClaveUnica && m_complejo)
        Lista(datos, clave.left(iguales), otras);
    else if (m_diseno.tipo != tiClaveUnica)
        otras = ficha.BuscaTocayas(m_diseno.id, valores, mejor.parecido);
    if (mejor.parecido < parecidoPlegado) {
        // Behind them stand those that begin so. One with several keys may stand there more than once.
        zdir n = mejor.n;
        // Goes on from key to key until another record comes or there is none. It takes at most
        // two steps more than there are alternatives, five for three. The key is copied for the
        // call because the same call overwrites it.
        for (int i = -2; n == mejor.n && i < m_diseno.alternativas; ++i)
            n = BusKey(datos, clMayor, QByteArray(clave), &clave);
        if (n)
            otras.Add(n);
    }
    ZCTabladir ella;
    ella.Add(mejor.n);
    // Also covers the case that the steps above ended on the best record itself.
    otras.Quitar(ella);
    return ficha.LeeLaMasParecida(otras, MinimoDeOtra(mejor, parecidoComienzo),
                                  [&] { return ficha.ParecidoA(m_diseno, valores); });
}

// Words

static QString EnMayusculas(QString texto)
{
    // Used for the record, the words sought and the excluded ones alike; contains() would miss
    // words written with other letters otherwise.
    IgualaLetras(texto, nullptr);
    QuitarAcentos(texto);
    return texto.toUpper();
}

/// The index keeps the beginnings of words, or pieces of them without their order.
int IndiceBuscado::ParecidoA(ZCFicha& ficha, const QString& palabras) const
{
    int mejor = parecidoNada;
    QString todo;
    for (const ZCDisenoParte& parte : m_diseno.partes) {
        // What lies elsewhere would have to be read for each record.
        if (m_diseno.otraTabla || parte.objeto || parte.ruta.contains(QLatin1Char('.'))) {
            // The index has found the record, so it counts as parecidoDentro without reading the
            // part.
            mejor = qMax<int>(mejor, parecidoDentro);
            continue;
        }
        ZCDato valor;
        if (m_complejo)
            ficha.GetCampo(parte.ruta, valor);
        else
            ficha.GetCampo(parte.campo, valor);
        mejor = qMax<int>(mejor, Parecido(palabras, valor.GetTexto()));
        todo += valor.GetTexto() + QLatin1Char(' ');
    }
    // The parts together as well: a name and a surname may lie in two of them, and the text typed
    // covers both.
    mejor = qMax<int>(mejor, Parecido(palabras, todo));
    if (mejor)
        return mejor;
    todo = EnMayusculas(todo);
    QString buscadas = EnMayusculas(palabras);
    std::replace_if(
        buscadas.begin(), buscadas.end(), [](QChar c) { return !IsCharValidoPalabra(c); }, QLatin1Char(' '));
    const QStringList excluidas = EnMayusculas(m_diseno.listaNegra.join(QLatin1Char(' '))).split(QLatin1Char(' '));
    // Now word by word, in whatever order: "ana casa" fits "Casa de Ana", while "casa luis" does
    // not, for want of "luis". A word of the index's excluded list need not be there.
    for (const QString& palabra : buscadas.split(QLatin1Char(' '), Qt::SkipEmptyParts))
        if (!todo.contains(palabra) && !excluidas.contains(palabra))
            return parecidoNada;
    return parecidoDentro;
}

/// Nobody reads all of a long list.
static ZCTabladir Primeras(const ZCTabladir& lista)
{
    ZCTabladir primeras;
    // A list of up to 100 comes back whole; the callers see by the count whether something was cut
    // off.
    primeras.SetDirs(lista.GetDirs().mid(0, 100));
    return primeras;
}

FichaBuscada IndiceBuscado::BuscaEn(const ZCTabladir& lista, ZCMainSucursalRunData& datos,
                                    const QString& palabras) const
{
    ZCClientFicha ficha(&datos, m_tabla->GetIdentificador());
    const auto parecido = [&] { return ParecidoA(ficha, palabras); };
    const ZCTabladir primeras = Primeras(lista);
    // The list must not be empty. If none of those read is alike, its first record stands as the
    // answer.
    FichaBuscada mejor{lista.at(0)};
    if (ficha.LeeLaMasParecida(primeras, parecidoDentro, parecido))
        mejor = {ficha.GetDir(), parecido()};
    // Searching further pays only if the best is no full answer and the list was cut. In a list of
    // 500 the right one may be number 300, which has not been read.
    if (mejor.parecido >= parecidoPlegado || primeras.count() == lista.count() || m_complejo)
        return mejor;
    // Who has the whole text may stand behind them; another index finds it.
    for (const ZCDisenoParte& parte : m_diseno.partes) {
        const ZCDisenoTabla::Campo* campo = ficha.GetRegistro()->GetDiseno().BuscaCampo(parte.campo);
        const ZCMapObjeto* indice = campo ? GetIndiceDelCampo(m_tabla, campo->id) : nullptr;
        // The other index searches the whole table, so a hit counts only if the list has it too.
        if (indice && ficha.BuscaLeeEntera(indice->GetIdentificador(), {ZCDato(palabras.trimmed())}, false) &&
            lista.Contiene(ficha.GetDir()))
            return {ficha.GetDir(), parecido()};
    }
    return mejor;
}

bool IndiceBuscado::HayOtraEn(const ZCTabladir& lista, ZCMainSucursalRunData& datos, const QString& palabras,
                              const FichaBuscada& mejor) const
{
    ZCTabladir otras = Primeras(lista), ella;
    // Those behind the first 100 have not been looked at, and with so weak a best one any of them
    // may be as good.
    if (mejor.parecido < parecidoPlegado && otras.count() < lista.count())
        return true;
    ella.Add(mejor.n);
    otras.Quitar(ella);
    ZCClientFicha ficha(&datos, m_tabla->GetIdentificador());
    // A best one that only contains the words has a rival in any other that contains them.
    return ficha.LeeLaMasParecida(otras, MinimoDeOtra(mejor, parecidoDentro),
                                  [&] { return ParecidoA(ficha, palabras); });
}
