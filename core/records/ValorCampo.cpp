/*
 * Turns single values into the form a record keeps: it completes the edited half of a moment,
 * brings formula results to the type of their field, writes values as text and packs text, numbers
 * and dates into a given number of bytes. No call depends on an earlier one. What has no place in
 * the target is returned as it came, cut to a limit or stored as zeros, without an error.
 */
#include "core/records/ValorCampo.h"

#include "core/records/ZCRegistro.h"
#include "core/values/Momento.h"

#include <QLocale>
#include <QRegularExpression>

#include <utility>

namespace {

/// Null for any other form: those depend on the language of the computer.
QDateTime LeeIso(const QString& texto)
{
    // Checks the shape alone: a month 13 matches here and comes out invalid from Qt, which
    // ValorCalculado tests for.
    static const QRegularExpression forma(
        QStringLiteral("^\\d{4}-\\d\\d-\\d\\d([T ]\\d\\d:\\d\\d(:\\d\\d([.,]\\d+)?)?(Z|[+-]\\d\\d(:?\\d\\d)?)?)?$"));
    const QString escrita = texto.trimmed();
    if (!forma.match(escrita).hasMatch())
        return {};
    // A day alone takes exactly 10 characters, so a longer text has an hour.
    return escrita.size() > 10 ? EnElReloj(QDateTime::fromString(escrita, Qt::ISODate))
                               : ZCDato(QDate::fromString(escrita, Qt::ISODate)).GetTiempo();
}

} // namespace

// SetCampo empties the hour in the current values, EmpaquetaHora in a copy of the old buffer,
// which is handed back at the end. With only one of them changed, the record would seem edited.
void VaciaHoras(ZCRegistro& registro)
{
    QByteArray viejo = registro.GetOldBuffer();
    for (int i = 0; i < registro.GetDiseno().NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
        if (campo.tipo != tcHora || !campo.legible || !registro.IsEmpty(i))
            continue;
        registro.SetCampo(i, QTime());
        EmpaquetaHora(QTime(), viejo.data() + campo.posicion);
    }
    registro.SetBufferOnlyVie(viejo);
}

// Over the 5th at 14:30, an edited day 9 gives the 9th at 14:30, and an edited hour 8:00 the 5th
// at 8:00. An emptied day empties the whole moment, an emptied hour leaves 0:00.
ZCDato ConLaOtraMitad(const ZCDato& editado, const ZCDato& antes)
{
    const bool dia = editado.GetTipo() == ZCDato::Fecha;
    if ((!dia && editado.GetTipo() != ZCDato::Hora) || antes.GetTipo() != ZCDato::Tiempo)
        return editado;
    if (antes.IsEmpty() || (dia && editado.IsEmpty()))
        return editado.IsEmpty() ? ZCDato(QDateTime()) : editado;
    const QDate fecha = dia ? editado.GetFecha() : antes.GetFecha();
    // Without its hour a moment begins the day.
    const QTime hora = dia ? antes.GetHora() : editado.IsEmpty() ? QTime(0, 0) : editado.GetHora();
    return EnElReloj(QDateTime(fecha, hora));
}

// A text that is no finite number, or no ISO date, falls through to the end and is returned
// unchanged.
ZCDato ValorCalculado(EMITipoCampo tipo, ZCDato&& valor)
{
    const int tiene = valor.GetTipo();
    if (tipo == tcFormulaNumerica && tiene == ZCDato::Texto) {
        ZCDecimal numero;
        numero = valor.GetTexto().trimmed();
        if (ZCDecimalPartes::EsFinito(numero))
            return numero;
    } else if (tipo == tcFormulaFecha || tipo == tcFormulaTiempo) {
        const int pide = tipo == tcFormulaFecha ? ZCDato::Fecha : ZCDato::Tiempo;
        if (tiene == ZCDato::Texto) {
            const QDateTime momento = LeeIso(valor.GetTexto());
            if (momento.isValid())
                return pide == ZCDato::Fecha ? ZCDato(momento.date()) : ZCDato(momento);
        } else if (tiene == ZCDato::Tiempo && pide == ZCDato::Fecha && !valor.GetTiempo().toTime_t()) {
            valor.ResetTo(pide); // scripts read a moment that nobody has filled in as 1970
        } else if (tiene != pide && (tiene == ZCDato::Fecha || tiene == ZCDato::Tiempo)) {
            valor.ConvertirAlTipo(pide);
        }
    }
    return std::move(valor);
}

QString TextoDeValor(const ZCDato& valor)
{
    switch (valor.GetTipo()) {
    case ZCDato::Fecha: return valor.GetFecha().toString(Qt::ISODate);
    case ZCDato::Hora: return valor.GetHora().toString(Qt::ISODate);
    case ZCDato::Tiempo: return valor.GetTiempo().toString(Qt::ISODate);
    default: return valor.GetTexto();
    }
}

QString TextoConFormato(const ZCDato& valor, const QString& formato)
{
    switch (valor.GetTipo()) {
    case ZCDato::Fecha: return QLocale().toString(valor.GetFecha(), formato);
    case ZCDato::Hora: return QLocale().toString(valor.GetHora(), formato);
    case ZCDato::Tiempo: return QLocale().toString(valor.GetTiempo(), formato);
    default: return TextoDeValor(valor);
    }
}

// Only the first letter of a text counts, in either case and after blanks. Other texts are judged
// by their numeric value.
bool EsCierto(const ZCDato& valor)
{
    if (valor.GetTipo() == ZCDato::Texto) {
        const QString texto = valor.GetTexto().trimmed();
        if (!texto.isEmpty() && QStringLiteral("STVY").contains(texto.at(0).toUpper()))
            return true;
    }
    return !valor.GetValor().IsZero();
}

void EmpaquetaTextoCampo(EMITipoCampo tipo, const QString& texto, char* destino, int n)
{
    const int sobran = tipo == tcAlfa128 ? n % 7 : tipo == tcAlfa64 ? n % 3 : tipo == tcAlfa40 ? n % 2 : 0;
    if (sobran) {
        const int grupo = tipo == tcAlfa128 ? 7 : tipo == tcAlfa64 ? 3 : 2;
        // 10 bytes of tcAlfa128 leave 3 over, so 14 are packed and the first 10 copied. The inner
        // call has no remainder and goes no deeper.
        QByteArray entero(n - sobran + grupo, '\0');
        EmpaquetaTextoCampo(tipo, texto, entero.data(), entero.size());
        std::copy_n(entero.constData(), n, destino);
        return;
    }
    switch (tipo) {
    case tcAlfa256: Empaqueta256(texto, destino, n); break;
    case tcAlfa128: Empaqueta128(texto, destino, n); break;
    case tcAlfa64: Empaqueta64(texto, destino, n); break;
    case tcAlfa40: Empaqueta40(texto, destino, n); break;
    case tcAlfaUtf16: EmpaquetaUtf16(texto, destino, n); break;
    default: EmpaquetaLatin1(texto, destino, n); break;
    }
}

void DesempaquetaTextoCampo(EMITipoCampo tipo, const char* bytes, int n, QString& texto)
{
    switch (tipo) {
    case tcAlfa256: Desempaqueta256(texto, bytes, n); break;
    case tcAlfa128: Desempaqueta128(texto, bytes, n); break;
    case tcAlfa64: Desempaqueta64(texto, bytes, n); break;
    case tcAlfa40: Desempaqueta40(texto, bytes, n); break;
    case tcAlfaUtf16: DesempaquetaUtf16(texto, bytes, n); break;
    case tcObjeto: texto = QString::fromLatin1(bytes, int(qstrnlen(bytes, uint(n)))); break;
    default: DesempaquetaLatin1(texto, bytes, n); break;
    }
}

// 1.50 with two decimals is 150, which limits of -127 and 127 cut to 127. On false, entero is left
// untouched.
bool EnteroDeNumeroLargo(const ZCDecimal& numero, int decimales, i128 minimo, i128 maximo, i128& entero)
{
    if (!ZCDecimalPartes::EsFinito(numero))
        return false;
    const bool negativo = ZCDecimalPartes::Negativo(numero);
    u128 c;
    // What has more digits than any field is beyond its limit.
    if (!ZCDecimalPartes::Entera(numero, decimales, c))
        entero = negativo ? minimo : maximo;
    else
        entero = std::min(std::max(negativo ? -i128(c) : i128(c), minimo), maximo);
    return true;
}

i128 MaximoEntero(int bytes, bool signo)
{
    // Two bytes give 32767 with a sign and 65535 without. At 16 bytes the shift could reach the
    // full width of the type, which is undefined, so the largest i128 stands for both.
    return bytes >= 16 ? i128(~u128(0) >> 1) : i128((u128(1) << (8 * bytes - (signo ? 1 : 0))) - 1);
}

void EmpaquetaFechaCampo(const QDate& fecha, char* destino)
{
    int ano, mes, dia;
    fecha.getDate(&ano, &mes, &dia);
    // Five bits hold the day and four the month: year 2000, month 3, day 5 is (2000 * 16 + 3) * 32
    // + 5 = 1024101. Years up to 0x7FFF just fill the 24 bits.
    EmpaquetaNumero(uint(ano > 0 && ano <= 0x7FFF ? (ano * 16 + mes) * 32 + dia : 0), destino, 3);
}

void EmpaquetaTiempoCampo(const QDateTime& tiempo, char* destino)
{
    const QDateTime momento = EnElReloj(tiempo);
    // toTime_t gives 0xFFFFFFFF for a moment outside its range; that is stored as 0, like a null
    // one.
    const uint n = momento.isValid() ? momento.toTime_t() : 0;
    EmpaquetaNumero(n == 0xFFFFFFFF ? 0 : n, destino, 4);
}
