#include "clientgui/lists/LeeEscrito.h"

#include "core/kinds/Campo.h"
#include "core/values/ZCDato.h"

#include <QCoreApplication>
#include <QLocale>

static bool LeeNumero(QString texto, ZCDato& valor)
{
    const QLocale idioma;
    bool bien = false;
    idioma.toDouble(texto, &bien);
    if (!bien)
        return false;
    // All digits count, so the number itself is not read as a double.
    texto.remove(idioma.groupSeparator());
    texto.replace(idioma.decimalPoint(), QLatin1Char('.'));
    valor = ZCDecimal(texto.toLatin1().constData());
    return true;
}

template<class T, class Lee>
static bool LeeConFormatos(const QString& texto, const QStringList& formatos, Lee lee, ZCDato& valor)
{
    for (const QString& formato : formatos) {
        const T leido = lee(texto, formato);
        if (leido.isValid()) {
            valor = leido;
            return true;
        }
    }
    return false;
}

static QDate LeeFecha(const QString& texto, const QString& formato)
{
    const QDate fecha = QDate::fromString(texto, formato);
    // Two digits are of this century.
    return fecha.isValid() && !formato.contains(QLatin1String("yyyy")) ? fecha.addYears(100) : fecha;
}

bool LeeEscrito(const ZCMapObjeto* campo, const QString& escrito, ZCDato& valor)
{
    const QString texto = escrito.trimmed();
    valor = ZCDato();
    if (texto.isEmpty())
        return true;
    const QStringList fechas{QLocale().dateFormat(QLocale::ShortFormat), QStringLiteral("d/M/yyyy"),
                             QStringLiteral("d/M/yy"), QStringLiteral("yyyy-MM-dd")};
    const QStringList horas{QStringLiteral("H:mm:ss"), QStringLiteral("H:mm")};
    switch (GetTipoCampo(campo)) {
    case tcNumerico: return LeeNumero(texto, valor);
    case tcBooleano: {
        const QString si = QCoreApplication::translate("LeeEscrito", "sí");
        const QString no = QCoreApplication::translate("LeeEscrito", "no");
        const bool afirma = !texto.compare(si, Qt::CaseInsensitive) || texto == QLatin1String("1");
        valor = afirma;
        return afirma || !texto.compare(no, Qt::CaseInsensitive) || texto == QLatin1String("0");
    }
    case tcFecha: return LeeConFormatos<QDate>(texto, fechas, LeeFecha, valor);
    case tcHora:
        return LeeConFormatos<QTime>(
            texto, horas, [](const QString& t, const QString& f) { return QTime::fromString(t, f); }, valor);
    case tcTiempo: {
        const int hueco = texto.indexOf(QLatin1Char(' '));
        ZCDato fecha, hora = QTime(0, 0);
        if (!LeeConFormatos<QDate>(texto.left(hueco), fechas, LeeFecha, fecha) ||
            (hueco >= 0 && !LeeConFormatos<QTime>(
                               texto.mid(hueco + 1).trimmed(), horas,
                               [](const QString& t, const QString& f) { return QTime::fromString(t, f); }, hora)))
            return false;
        valor = QDateTime(fecha.GetFecha(), hora.GetHora());
        return true;
    }
    default: valor = escrito; return true;
    }
}
