#include "clientgui/lists/LeeEscrito.h"

#include "basegui/editors/ZCNumeroTexto.h"
#include "clientgui/forms/LetrasDeCampo.h"
#include "core/kinds/Campo.h"
#include "core/values/ZCDato.h"

#include <QCoreApplication>
#include <QLocale>

static bool LeeNumero(const ZCMapObjeto* campo, const QString& texto, ZCDato& valor)
{
    const ZCNumeroTexto numero = ZCNumeroTexto::DeEscrito(texto, QLocale());
    // All digits count.
    valor = ZCDecimal(numero.GetTexto().toLatin1().constData());
    double minimo = 0, maximo = 0;
    GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    return !numero.EsNulo() && numero.GetDecimales() <= GetDecimalesCampo(campo) && minimo <= numero.GetDouble() &&
           numero.GetDouble() <= maximo;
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
    case tcNumerico: return LeeNumero(campo, texto, valor);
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
    default: {
        const ZCLetras letras = LetrasDeCampo(campo);
        QString cabe = escrito;
        letras.Iguala(cabe);
        valor = cabe;
        return letras.Motivo(cabe).isEmpty();
    }
    }
}
