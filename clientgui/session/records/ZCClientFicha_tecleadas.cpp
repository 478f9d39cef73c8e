/*
 * Finds records by typed text, going from the strict to the lenient. The text is first searched as
 * it stands, then with other spaces, and at last among the records whose value begins with the
 * same letter in another writing. That list comes from ranges of index keys and is compared record
 * by record, unless it is too long. The current record serves as the buffer of these searches.
 */
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/records/Claves.h"
#include "core/records/Parecido.h"
#include "core/records/ValorCampo.h"
#include "core/values/Lectura.h"
#include "core/values/Textos.h"

#include <algorithm>

// Searches by what people type: capitals and accents do not count, also where the keys of an index differ in them.

static constexpr unsigned int muchas = 2000; ///< to be read one by one

// Only the first letter of the last value narrows the list; the values before it must be equal,
// and comparing the rest is left to the caller. Blank text, an unknown index, one of words or too
// many values give an empty list.
ZCTabladir ZCClientFicha::BuscaMismaLetra(const ZCIdentificadorPrimario& id, const QList<ZCDato>& valores)
{
    const ZCDisenoIndice* suyo = GetRegistro() ? GetRegistro()->GetDiseno().BuscaIndice(id) : nullptr;
    ZCTabladir lista;
    const QString texto = valores.isEmpty() ? QString() : TextoDeValor(valores.constLast()).trimmed();
    if (texto.isEmpty() || !suyo || suyo->EsDePalabras() || valores.size() > suyo->PartesParaBuscar())
        return lista;
    const ZCDisenoIndice& indice = *suyo;
    const EMITipoCampo alfabeto = indice.partes.at(indice.ParteParaBuscar(valores.size() - 1)).tipo;
    QList<ZCDato> buscados = valores;
    QByteArray desde, hasta;
    buscados.removeLast();
    // The length of the key of the equal values is also the place of the first letter. When they
    // fill the whole key, no letter is left to search by.
    const int comunes = CalcularBufferClave(indice, buscados, desde, modoBusParte);
    if (comunes >= indice.longitud)
        return lista;
    for (const auto& [primera, ultima] : TramosDeLetra(texto.at(0), alfabeto)) {
        CalcularBufferClave(indice, buscados + QList<ZCDato>{ZCDato(QString(primera))}, desde, modoBusDesde);
        CalcularBufferClave(indice, buscados + QList<ZCDato>{ZCDato(QString(ultima))}, hasta, modoBusDesde);
        // The lowest bit already belongs to the next letter, so the upper limit needs it set: 0x82
        // becomes 0x83.
        if (alfabeto == tcAlfa128) // its letters have seven bits
            hasta[comunes] = char(hasta.at(comunes) | 1);
        const int detras = comunes + (alfabeto == tcAlfaUtf16 ? 2 : 1);
        // Lets in whatever follows the letter. With 4 common bytes, the filling starts at byte 5,
        // or at 6 in UTF-16.
        std::fill(hasta.begin() + qMin(detras, hasta.size()), hasta.end(), '\xFF');
        ZCTabladir suyas;
        m_sucursal->BusTdLimites(m_idTabla, id, desde, hasta, suyas);
        lista.SetDirs(lista.GetDirs() + suyas.GetDirs());
    }
    return lista;
}

ZCTabladir ZCClientFicha::BuscaTocayas(const ZCIdentificadorPrimario& id, const QList<ZCDato>& valores, int parecido)
{
    const ZCTabladir lista = parecido < parecidoIgual ? BuscaMismaLetra(id, valores) : ZCTabladir();
    // A list of 2000 is still returned; with none or 2001 the search goes by the key as typed.
    if (lista.count() && lista.count() <= muchas)
        return lista;
    ZCTabladir mismaClave;
    QByteArray clave;
    if (GetTabla() && CalcularBufferClave(GetTabla(), id, valores, clave, modoBusParte) > 0)
        BusTdParte(id, clave, mismaClave);
    return mismaClave;
}

/// The same with the letters that a field would have got, with one space between its words, and with two somewhere.
static QStringList ConOtrosEspacios(const QString& escrito)
{
    QString texto = escrito;
    IgualaLetras(texto, nullptr);
    texto = texto.simplified();
    QStringList textos{texto};
    // "Ana de Paz" also gives "Ana  de Paz" and "Ana de  Paz", one doubled space at a time.
    for (int i = texto.indexOf(' '); i >= 0; i = texto.indexOf(' ', i + 1))
        textos.append(QString(texto).insert(i, ' '));
    textos.removeAll(escrito.trimmed());
    return textos;
}

bool ZCClientFicha::BuscaLeeTecleada(const ZCIdentificadorPrimario& id, const QList<ZCDato>& valores, bool comienzo)
{
    const Lectura lectura;
    const auto busca = [&](const QString& texto) {
        return BuscaLeeEntera(id, valores.mid(0, valores.size() - 1) + QList<ZCDato>{ZCDato(texto)}, comienzo);
    };
    if (BuscaLeeEntera(id, valores, comienzo))
        return true;
    if (!valores.isEmpty() && valores.constLast().GetTipo() == ZCDato::Texto) {
        const QStringList textos = ConOtrosEspacios(valores.constLast().GetTexto());
        if (std::any_of(textos.cbegin(), textos.cend(), busca))
            return true;
    }
    // Without a complete reading the lenient search is left out.
    const ZCTabladir lista = lectura.Completa() ? BuscaMismaLetra(id, valores) : ZCTabladir();
    if (lista.count() > muchas) {
        // The usual ways to write a name.
        const QString texto = TextoDeValor(valores.constLast()).toLower();
        QString nombre = texto, frase = texto;
        // There is a first letter: blank text would have given an empty list.
        frase[0] = texto.at(0).toUpper();
        // From "ana de paz" come "Ana De Paz", "Ana de paz" and "ANA DE PAZ".
        for (int i = 0; i < texto.size(); ++i)
            if (!i || !texto.at(i - 1).isLetter())
                nombre[i] = texto.at(i).toUpper();
        for (const QString& escrito : {nombre, frase, texto.toUpper()})
            if (busca(escrito))
                return true;
        return false;
    }
    if (!lista.count())
        return false;
    // Comparing reads the candidates into this record, so its content is kept for when none is
    // like enough.
    const ZCRegistro antes(*GetRegistro());
    const ZCDisenoIndice& indice = *antes.GetDiseno().BuscaIndice(id);
    const bool hallada = LeeLaMasParecida(lista, comienzo ? parecidoComienzo : parecidoPlegado,
                                          [&] { return ParecidoA(indice, valores); });
    if (!hallada)
        *GetRegistro() = antes;
    CheckAllFichasMaestros();
    return hallada;
}
