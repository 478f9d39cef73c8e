/*
 * Grades how well a found text answers a sought one, and tells which characters an alphabet holds
 * and which of them count as one letter. A comparison goes from strict to loose: the trimmed texts
 * as they are, then without regard to capitals, then folded into the alphabet. The folding is
 * repeated over the texts as a keyboard would give them, which can raise the grade but not lower
 * it.
 */
#include "core/records/Parecido.h"

#include "core/values/Empaqueta.h"
#include "core/values/Textos.h"

#include <QMap>

static QString PlegadoEnAlfabeto(QString texto, EMITipoCampo alfabeto)
{
    QuitarAcentos(texto);
    texto = texto.toUpper();
    switch (alfabeto) {
    case tcAlfa40: AjustaStringToAlfa40(texto); break;
    case tcAlfa64: AjustaStringToAlfa64(texto); break;
    case tcAlfa128: AjustaStringToAlfa128(texto); break;
    case tcAlfa256: AjustaStringToAlfa256(texto); break;
    default: texto = texto.trimmed();
    }
    return texto;
}

static EParecido ParecidoPlegado(const QString& buscado, const QString& hallado, EMITipoCampo alfabeto)
{
    // Both sides lose the same letters, so texts that differ only in what the alphabet lacks come
    // out equal. When nothing is left of `uno`, it counts as the beginning of whatever is left of
    // `otro`.
    const QString uno = PlegadoEnAlfabeto(buscado, alfabeto), otro = PlegadoEnAlfabeto(hallado, alfabeto);
    return uno == otro ? parecidoPlegado : otro.startsWith(uno) ? parecidoComienzo : parecidoNada;
}

/// With the apostrophe of the keyboard in place of that of a word processor, and one space for two.
static QString ComoSeTeclea(QString texto)
{
    IgualaLetras(texto, [](QChar c) { return c.unicode() < 128; });
    return texto.simplified();
}

EParecido Parecido(const QString& buscado, const QString& hallado, EMITipoCampo alfabeto)
{
    const QString uno = buscado.trimmed(), otro = hallado.trimmed();
    if (uno == otro)
        return parecidoIgual;
    if (!uno.compare(otro, Qt::CaseInsensitive))
        return parecidoMayusculas;
    const EParecido parecido = ParecidoPlegado(uno, otro, alfabeto);
    const QString unoTecleado = ComoSeTeclea(uno), otroTecleado = ComoSeTeclea(otro);
    // The second folding is spared when it could not change the answer. qMax leans on the order of
    // EParecido, from worst to best.
    return parecido == parecidoPlegado || (unoTecleado == uno && otroTecleado == otro)
               ? parecido
               : qMax(parecido, ParecidoPlegado(unoTecleado, otroTecleado, alfabeto));
}

template<void Ajusta(QString&)>
static bool CabePlegada(QChar c)
{
    QString letra(c);
    Ajusta(letra);
    // A space is accepted even if adjusting it alone leaves nothing.
    return !letra.isEmpty() || c == QLatin1Char(' ');
}

std::function<bool(QChar)> LetrasDelAlfabeto(EMITipoCampo tipo)
{
    switch (tipo) {
    case tcAlfa40: return CabePlegada<AjustaStringToAlfa40>;
    case tcAlfa64: return CabePlegada<AjustaStringToAlfa64>;
    case tcAlfa128: return [](QChar c) { return GetCodeCharAlfa128(c) >= 0; };
    case tcAlfa256: return [](QChar c) { return GetCodeCharAlfa256(c) >= 0; };
    case tcAlfaLatin1: return [](QChar c) { return c.unicode() < 256; };
    default: return nullptr;
    }
}

QVector<QPair<QChar, QChar>> TramosDeLetra(QChar letra, EMITipoCampo alfabeto)
{
    if (alfabeto > tcAlfaUtf16 || alfabeto == tcAlfa64 || alfabeto == tcAlfa40)
        return {};
    const auto codigo = [alfabeto](QChar c) {
        return alfabeto == tcAlfa128   ? GetCodeCharAlfa128(c)
               : alfabeto == tcAlfa256 ? GetCodeCharAlfa256(c)
                                       : int(c.unicode());
    };
    const QChar mayuscula = QuitarAcentos(letra).toUpper();
    QMap<int, QChar> iguales{{codigo(letra.toUpper()), letra.toUpper()}, {codigo(letra.toLower()), letra.toLower()}};
    // Only Latin-1 is searched: a letter beyond it brings just its own capital and small form.
    for (ushort c = ' '; c < 256; ++c)
        if (QuitarAcentos(QChar(c)).toUpper() == mayuscula)
            iguales.insert(codigo(c), c);
    iguales.remove(-1);
    QVector<QPair<QChar, QChar>> tramos;
    // Starting at -2 keeps a code of 0 from looking like the next of a run while `tramos` is still
    // empty. Codes 65, 97, 192 and 193 give the runs 65-65, 97-97 and 192-193.
    int anterior = -2;
    for (auto igual = iguales.cbegin(); igual != iguales.cend(); anterior = igual.key(), ++igual)
        if (igual.key() == anterior + 1)
            tramos.last().second = *igual;
        else
            tramos.append({*igual, *igual});
    return tramos;
}
