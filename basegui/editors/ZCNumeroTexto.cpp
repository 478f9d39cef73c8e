#include "basegui/editors/ZCNumeroTexto.h"

#include <QLocale>

#include <algorithm>

namespace {
/// Compares two numbers without signs, given as digits.
int Compara(const QString& a, const QString& b) { return a.size() != b.size() ? a.size() - b.size() : a.compare(b); }

QString SinCeros(QString szDigitos)
{
    int n = 0;
    while (n < szDigitos.size() - 1 && szDigitos.at(n) == QLatin1Char('0'))
        ++n;
    return szDigitos.mid(n);
}

/// a + nSigno * b for digits of the same scale, where a is not the smaller one when the sign is -1.
QString Suma(const QString& a, const QString& b, int nSigno)
{
    const int nLargo = qMax(a.size(), b.size()) + 1;
    QString szSuma(nLargo, QLatin1Char('0'));
    int nLlevo = 0;
    for (int i = 1; i <= nLargo; ++i) {
        const auto digito = [i](const QString& sz) { return i <= sz.size() ? sz.at(sz.size() - i).digitValue() : 0; };
        const int n = digito(a) + nSigno * digito(b) + nLlevo;
        nLlevo = n < 0 ? -1 : n / 10;
        szSuma[nLargo - i] = QChar('0' + (n + 10) % 10);
    }
    return SinCeros(szSuma);
}
} // namespace

ZCNumeroTexto ZCNumeroTexto::DeTexto(const QString& szTexto)
{
    ZCNumeroTexto numero;
    bool bPunto = false;
    int i = 0;
    if (szTexto.startsWith(QLatin1Char('-')) || szTexto.startsWith(QLatin1Char('+')))
        numero.m_bNegativo = szTexto.at(i++) == QLatin1Char('-');
    for (; i < szTexto.size(); ++i) {
        const QChar c = szTexto.at(i);
        if (c == QLatin1Char('.') && !bPunto) {
            bPunto = true;
        } else if (c >= QLatin1Char('0') && c <= QLatin1Char('9')) {
            numero.m_szDigitos += c;
            numero.m_nDecimales += bPunto;
        } else {
            return ZCNumeroTexto();
        }
    }
    if (numero.m_szDigitos.isEmpty())
        return ZCNumeroTexto();
    numero.Normaliza();
    return numero;
}

ZCNumeroTexto ZCNumeroTexto::DeDouble(double dValor)
{
    return DeTexto(QString::number(dValor, 'f', QLocale::FloatingPointShortest));
}

void ZCNumeroTexto::Normaliza()
{
    while (m_nDecimales > 0 && m_szDigitos.endsWith(QLatin1Char('0'))) {
        m_szDigitos.chop(1);
        --m_nDecimales;
    }
    m_szDigitos = m_szDigitos.isEmpty() ? QStringLiteral("0") : SinCeros(m_szDigitos);
    if (m_szDigitos == QLatin1String("0"))
        m_bNegativo = false;
}

QString ZCNumeroTexto::DigitosCon(int nDecimales) const
{
    return SinCeros(m_szDigitos + QString(nDecimales - m_nDecimales, QLatin1Char('0')));
}

QString ZCNumeroTexto::GetTexto() const { return EsNulo() ? QString() : GetTexto(m_nDecimales); }

QString ZCNumeroTexto::GetTexto(int nDecimales) const
{
    if (EsNulo())
        return QString();
    if (nDecimales < m_nDecimales)
        return Redondeado(nDecimales).GetTexto(nDecimales);
    QString szTexto = DigitosCon(nDecimales).rightJustified(nDecimales + 1, QLatin1Char('0'));
    if (nDecimales > 0)
        szTexto.insert(szTexto.size() - nDecimales, QLatin1Char('.'));
    return m_bNegativo ? QLatin1Char('-') + szTexto : szTexto;
}

ZCNumeroTexto ZCNumeroTexto::Redondeado(int nDecimales) const
{
    if (EsNulo() || nDecimales >= m_nDecimales)
        return *this;
    ZCNumeroTexto numero = *this;
    const int nSobran = m_nDecimales - nDecimales;
    const QString szDigitos = m_szDigitos.rightJustified(nSobran + 1, QLatin1Char('0'));
    numero.m_szDigitos = szDigitos.left(szDigitos.size() - nSobran);
    numero.m_nDecimales = nDecimales;
    if (szDigitos.at(szDigitos.size() - nSobran) >= QLatin1Char('5'))
        numero.m_szDigitos = Suma(numero.m_szDigitos, QStringLiteral("1"), 1);
    numero.Normaliza();
    return numero;
}

ZCNumeroTexto ZCNumeroTexto::operator-() const
{
    ZCNumeroTexto numero = *this;
    if (m_szDigitos != QLatin1String("0"))
        numero.m_bNegativo = !m_bNegativo;
    return numero;
}

ZCNumeroTexto ZCNumeroTexto::operator+(const ZCNumeroTexto& otro) const
{
    if (EsNulo() || otro.EsNulo())
        return EsNulo() ? otro : *this;
    ZCNumeroTexto suma;
    suma.m_nDecimales = qMax(m_nDecimales, otro.m_nDecimales);
    const QString a = DigitosCon(suma.m_nDecimales);
    const QString b = otro.DigitosCon(suma.m_nDecimales);
    if (m_bNegativo == otro.m_bNegativo) {
        suma.m_bNegativo = m_bNegativo;
        suma.m_szDigitos = Suma(a, b, 1);
    } else {
        const bool bGanaEste = Compara(a, b) >= 0;
        suma.m_bNegativo = bGanaEste ? m_bNegativo : otro.m_bNegativo;
        suma.m_szDigitos = bGanaEste ? Suma(a, b, -1) : Suma(b, a, -1);
    }
    suma.Normaliza();
    return suma;
}

bool ZCNumeroTexto::operator<(const ZCNumeroTexto& otro) const
{
    if (EsNulo() || otro.EsNulo())
        return EsNulo() && !otro.EsNulo();
    if (m_bNegativo != otro.m_bNegativo)
        return m_bNegativo;
    const int nDecimales = qMax(m_nDecimales, otro.m_nDecimales);
    const int nCompara = Compara(DigitosCon(nDecimales), otro.DigitosCon(nDecimales));
    return m_bNegativo ? nCompara > 0 : nCompara < 0;
}

bool ZCNumeroTexto::operator==(const ZCNumeroTexto& otro) const
{
    return m_bNegativo == otro.m_bNegativo && m_nDecimales == otro.m_nDecimales && m_szDigitos == otro.m_szDigitos;
}
