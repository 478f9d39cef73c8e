/*
 * Decides whether a field still tells people the same after a change, and shows both readings when
 * it does not. SeLeeIgual goes from the strongest sign of sameness to the weakest: identity, yes
 * and no, the shown name, and last the values, where a text may say what a number, date or time
 * holds. GetTexto writes a reading with the locale's signs for people, while values are compared
 * in the plain form that GetEscrito gives. GetDiferencia builds on GetTexto alone.
 */
#include "server/LoQueSeLee.h"

#include "core/records/ValorCampo.h"
#include "core/values/FormatoNumero.h"

#include <QLocale>
#include <QRegularExpression>

#include <algorithm>

static QString GetTextoFecha(const QDate& fecha)
{
    // With a year of two digits 1925 and 2025 would read the same, so dd/MM/yy becomes dd/MM/yyyy.
    QString formato = QLocale().dateFormat(QLocale::ShortFormat);
    if (!formato.contains(QLatin1String("yyyy")))
        formato.replace(QLatin1String("yy"), QLatin1String("yyyy"));
    return QLocale().toString(fecha, formato);
}

static QString GetTextoHora(const QTime& hora)
{
    return hora.toString(hora.second() ? QStringLiteral("H:mm:ss") : QStringLiteral("H:mm"));
}

QString LoQueSeLee::GetTexto() const
{
    if (!nombre.isEmpty())
        return nombre;
    switch (valor.GetTipo()) {
    case ZCDato::Numero: {
        const QString cifras = valor.GetTexto();
        const int punto = cifras.indexOf(QLatin1Char('.'));
        // Decimals that the value has are kept even beyond `decimales`: 2.125 with 2 shows three
        // of them, 2.5 with 2 shows two.
        const int suyos = punto < 0 ? 0 : cifras.size() - punto - 1;
        return FormatoNumero(valor.GetValor(), 0, std::max(suyos, decimales))
            .replace(QLatin1Char('.'), QLocale().decimalPoint());
    }
    case ZCDato::Fecha: return GetTextoFecha(valor.GetFecha());
    case ZCDato::Hora: return GetTextoHora(valor.GetHora());
    case ZCDato::Tiempo:
        return valor.IsEmpty() ? QString()
                               : GetTextoFecha(valor.GetFecha()) + QLatin1Char(' ') + GetTextoHora(valor.GetHora());
    default: return valor.GetTexto();
    }
}

/// Of a text and what a field of another type holds.
static bool DiceElTexto(const QString& texto, const ZCDato& valor)
{
    static const QRegularExpression numero(QStringLiteral("^-?(0|[1-9]\\d*)(\\.\\d+)?$")); // not a code: 00123
    const ZCDato escrito(texto);
    switch (valor.GetTipo()) {
    case ZCDato::Numero: return numero.match(texto).hasMatch() && escrito.GetValor() == valor.GetValor();
    case ZCDato::Hora:
        return texto.contains(QLatin1Char(':')) && escrito.GetHora().isValid() && escrito.GetHora() == valor.GetHora();
    default: return escrito.GetTiempo().isValid() && escrito.GetTiempo() == valor.GetTiempo();
    }
}

/// Nobody sees blanks at the end.
static QString GetEscrito(const LoQueSeLee& leido)
{
    QString texto = leido.nombre.isEmpty() ? TextoDeValor(leido.valor) : leido.nombre;
    while (texto.endsWith(QLatin1Char(' ')))
        texto.chop(1);
    return texto;
}

bool SeLeeIgual(const LoQueSeLee& antes, const LoQueSeLee& ahora)
{
    if (!antes.quien.isEmpty() && antes.quien == ahora.quien)
        return true;
    // Two readings that both have a `quien`, but not the same one, are not made equal by their 0
    // or 1 alone.
    const bool haySiNo = antes.siNo && ahora.siNo && (antes.quien.isEmpty() || ahora.quien.isEmpty());
    if (haySiNo && antes.valor.GetValor() == ahora.valor.GetValor())
        return true;
    // A 1 may become a yes; but nobody takes a 1 for one.
    if (ahora.siNo && ahora.quien.isEmpty() && GetEscrito(antes) == TextoDeValor(ahora.valor))
        return true;
    // Once either side has a name, what is shown decides, and the values behind it are not
    // compared any more.
    if (!antes.nombre.isEmpty() || !ahora.nombre.isEmpty())
        return !antes.GetTexto().compare(ahora.GetTexto(), ahora.siNo ? Qt::CaseInsensitive : Qt::CaseSensitive);
    const int era = antes.valor.GetTipo(), es = ahora.valor.GetTipo();
    // The second comparison lets texts pass that differ only in blanks at the end.
    if (era == es)
        return antes.valor == ahora.valor || GetEscrito(antes) == GetEscrito(ahora);
    if (era == ZCDato::Texto)
        return DiceElTexto(GetEscrito(antes), ahora.valor);
    if (es == ZCDato::Texto)
        return DiceElTexto(GetEscrito(ahora), antes.valor);
    // A moment at 0:00 is its day.
    const auto tieneDia = [](int tipo) { return tipo == ZCDato::Fecha || tipo == ZCDato::Tiempo; };
    return tieneDia(era) && tieneDia(es) && antes.valor.GetTiempo() == ahora.valor.GetTiempo();
}

QString GetDiferencia(const LoQueSeLee& antes, const LoQueSeLee& ahora)
{
    constexpr int caben = 40, seguidas = 12; // characters, and those of them before the difference
    QString textos[] = {antes.GetTexto(), ahora.GetTexto()};
    // A line break within a text would otherwise look like the one that parts the two readings at
    // the end.
    for (QString& texto : textos)
        std::replace_if(
            texto.begin(), texto.end(), [](QChar c) { return c.isSpace(); }, QLatin1Char(' '));
    const auto difieren = std::mismatch(textos[0].cbegin(), textos[0].cend(), textos[1].cbegin(), textos[1].cend());
    // After 50 equal characters `desde` is 38: so many become one ellipsis, and the difference
    // stands behind the last 12 equal ones. With 12 or fewer equal ones nothing is cut in front.
    const int desde = int(difieren.first - textos[0].cbegin()) - seguidas;
    const bool largos = std::max(textos[0].size(), textos[1].size()) > caben;
    for (QString& texto : textos) {
        if (largos && desde > 0 && !texto.isEmpty())
            texto.replace(0, desde, QStringLiteral("…"));
        if (texto.size() > caben)
            texto = texto.left(caben) + QStringLiteral("…");
    }
    return textos[0] + QLatin1Char('\n') + textos[1];
}
