#include "basegui/editors/ZCFormatoFecha.h"

namespace {
/// Two digits of a year mean the century in which they lie nearest: up to 20 years ahead.
int AnoCompleto(int nAno, int nLetras, int nAnoActual)
{
    if (nLetras > 2)
        return nAno;
    const int nCompleto = nAnoActual / 100 * 100 + nAno;
    return nCompleto > nAnoActual + 20 ? nCompleto - 100 : nCompleto;
}
} // namespace

ZCFormatoFecha::ZCFormatoFecha(const QString& szFormato, const QLocale& locale)
    : m_szFormato(szFormato), m_locale(locale)
{
    const QString szLetras = QStringLiteral("dMyhHmsz");
    for (int i = 0; i < szFormato.size();) {
        const QChar c = szFormato.at(i);
        int nFin = i + 1;
        if (c == QLatin1Char('\'')) {
            nFin = szFormato.indexOf(c, i + 1);
            if (nFin < 0)
                nFin = szFormato.size();
            m_aTrozos.append({QChar(), nFin == i + 1 ? QString(c) : szFormato.mid(i + 1, nFin - i - 1)});
            ++nFin;
        } else if (c.toUpper() == QLatin1Char('A')) {
            if (nFin < szFormato.size() && szFormato.at(nFin).toUpper() == QLatin1Char('P'))
                ++nFin;
            m_aTrozos.append({QLatin1Char('A'), szFormato.mid(i, nFin - i)});
            m_bMediodia = true;
        } else if (szLetras.contains(c)) {
            while (nFin < szFormato.size() && szFormato.at(nFin) == c)
                ++nFin;
            m_aTrozos.append({c == QLatin1Char('H') ? QLatin1Char('h') : c, szFormato.mid(i, nFin - i)});
            (QStringLiteral("dMy").contains(c) ? m_bFecha : m_bHora) = true;
        } else {
            m_aTrozos.append({QChar(), QString(c)});
        }
        i = nFin;
    }
}

QString ZCFormatoFecha::Escribe(const QDateTime& valor, QVector<Seccion>* paSecciones) const
{
    QString szTexto;
    if (paSecciones)
        paSecciones->clear();
    for (const Trozo& trozo : m_aTrozos) {
        if (trozo.tipo.isNull()) {
            szTexto += trozo.szTexto;
            continue;
        }
        QString szParte;
        if (trozo.tipo == QLatin1Char('h') && m_bMediodia && trozo.szTexto.at(0) == QLatin1Char('h'))
            szParte = QString::number((valor.time().hour() + 11) % 12 + 1)
                          .rightJustified(trozo.szTexto.size(), QLatin1Char('0'));
        else
            szParte = m_locale.toString(valor, trozo.szTexto);
        if (paSecciones)
            paSecciones->append({trozo.tipo, szTexto.size(), szParte.size()});
        szTexto += szParte;
    }
    return szTexto;
}

QDateTime ZCFormatoFecha::Lee(const QString& szTexto, const QDate& hoy) const
{
    // The text as runs of digits and runs of letters.
    QStringList aszNumeros;
    QStringList aszPalabras;
    QChar anterior;
    for (const QChar c : szTexto) {
        if (c.isDigit()) {
            if (!anterior.isDigit())
                aszNumeros.append(QString());
            aszNumeros.last() += c;
        } else if (c.isLetter()) {
            if (!anterior.isLetter())
                aszPalabras.append(QString());
            aszPalabras.last() += c.toLower();
        }
        anterior = c;
    }

    int nMes = 0;
    int nTarde = -1;
    for (const QString& szPalabra : qAsConst(aszPalabras)) {
        if (szPalabra.startsWith(m_locale.pmText().left(1).toLower()) && m_bMediodia && szPalabra.size() <= 2)
            nTarde = 1;
        else if (szPalabra.startsWith(m_locale.amText().left(1).toLower()) && m_bMediodia && szPalabra.size() <= 2)
            nTarde = 0;
        for (int i = 1; i <= 12 && szPalabra.size() >= 3 && nMes == 0; ++i) {
            if (m_locale.monthName(i).toLower().startsWith(szPalabra))
                nMes = i;
        }
    }

    QString szOrden;
    for (const Trozo& trozo : m_aTrozos) {
        const bool bNombre =
            trozo.szTexto.size() > 2 && trozo.tipo != QLatin1Char('y') && trozo.tipo != QLatin1Char('z');
        if (!trozo.tipo.isNull() && trozo.tipo != QLatin1Char('A') && !(bNombre && trozo.tipo == QLatin1Char('d')) &&
            !(trozo.tipo == QLatin1Char('M') && nMes > 0))
            szOrden += trozo.tipo;
    }
    if (aszNumeros.isEmpty() || szOrden.isEmpty())
        return QDateTime();

    // Digits without separators: two for each part, four for a year with its century.
    if (aszNumeros.size() == 1 && szOrden.size() > 1 && aszNumeros.first().size() > 2) {
        QString szDigitos = aszNumeros.takeFirst();
        for (int i = 0; i < szOrden.size() && !szDigitos.isEmpty(); ++i) {
            int nLargo = 2;
            if (szOrden.at(i) == QLatin1Char('y') && szDigitos.size() >= 4 &&
                (szDigitos.startsWith(QLatin1String("19")) || szDigitos.startsWith(QLatin1String("20"))))
                nLargo = 4;
            aszNumeros.append(szDigitos.left(nLargo));
            szDigitos.remove(0, nLargo);
        }
        if (!szDigitos.isEmpty())
            return QDateTime();
    }
    if (aszNumeros.size() > szOrden.size())
        return QDateTime();

    // Fewer numbers than parts fill the day first, then the month: "3/4" also where the year stands in front.
    if (m_bFecha) {
        int nNumeros = aszNumeros.size();
        const int nPartesFecha =
            szOrden.count(QLatin1Char('d')) + szOrden.count(QLatin1Char('M')) + szOrden.count(QLatin1Char('y'));
        if (nNumeros < nPartesFecha)
            szOrden.remove(QLatin1Char('y'));
        if (nNumeros == 1 && szOrden.count(QLatin1Char('d')) == 1)
            szOrden = QStringLiteral("d");
    }

    int nDia = 0, nAno = 0, nHora = 0, nMinuto = 0, nSegundo = 0, nMilisegundo = 0;
    for (int i = 0; i < aszNumeros.size(); ++i) {
        if (aszNumeros.at(i).size() > 4)
            return QDateTime();
        const int nNumero = aszNumeros.at(i).toInt();
        switch (szOrden.at(i).toLatin1()) {
        case 'd': nDia = nNumero; break;
        case 'M': nMes = nNumero; break;
        case 'y': nAno = AnoCompleto(nNumero, aszNumeros.at(i).size(), hoy.year()); break;
        case 'h': nHora = nNumero; break;
        case 'm': nMinuto = nNumero; break;
        case 's': nSegundo = nNumero; break;
        case 'z': nMilisegundo = nNumero; break;
        }
    }
    if (nTarde >= 0 && nHora <= 12)
        nHora = nHora % 12 + 12 * nTarde;

    QDate fecha = hoy;
    if (m_bFecha) {
        const bool bConDia = szOrden.contains(QLatin1Char('d'));
        fecha = QDate(szOrden.contains(QLatin1Char('y')) ? nAno : hoy.year(),
                      szOrden.contains(QLatin1Char('M')) || nMes > 0 ? nMes : hoy.month(), bConDia ? nDia : 1);
    }
    const QTime hora(nHora, nMinuto, nSegundo, nMilisegundo);
    return fecha.isValid() && hora.isValid() ? Valor(fecha, hora) : QDateTime();
}

QDateTime ZCFormatoFecha::Avanza(const QDateTime& valor, QChar tipo, int nPasos)
{
    const auto conHora = [&valor](qint64 nMilisegundos) {
        // The time goes round the clock without touching the date.
        const qint64 nDia = 24 * 3600 * 1000;
        const qint64 nNuevo = ((valor.time().msecsSinceStartOfDay() + nMilisegundos) % nDia + nDia) % nDia;
        return Valor(valor.date(), QTime::fromMSecsSinceStartOfDay(int(nNuevo)));
    };
    switch (tipo.toLatin1()) {
    case 'd': return Valor(valor.date().addDays(nPasos), valor.time());
    case 'M': return Valor(valor.date().addMonths(nPasos), valor.time());
    case 'y': return Valor(valor.date().addYears(nPasos), valor.time());
    case 'h': return conHora(nPasos * 3600000LL);
    case 'm': return conHora(nPasos * 60000LL);
    case 's': return conHora(nPasos * 1000LL);
    case 'z': return conHora(nPasos);
    case 'A': return conHora(nPasos * 12 * 3600000LL);
    }
    return valor;
}
