/*
 * Reads what people or programs have written and makes a value of the type of the field or
 * variable, or gives the reason why it is none. HazValorDeCampo leads numbers, yes or no, dates
 * and hours through LectorDeCampo, which converts with HazEscrito and then checks the limits;
 * texts go through LetrasDeCampo instead. An empty reason means success, and the value has then
 * been replaced in place. HazValorParaTodas stands on top of it, for fixed lists and halves of a
 * moment.
 */
#include "clientgui/session/records/ValorTecleado.h"

#include "basegui/editors/ZCEditFechaHora.h"
#include "basegui/editors/ZCNumeroTexto.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Variable.h"
#include "core/records/Parecido.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Textos.h"
#include "core/values/ZCDato.h"

#include <QCoreApplication>

/// Programs write a point, or what the language has. "1.000" is one or a thousand; only where there are so many
/// decimals can it be meant as a program writes it.
static ZCNumeroTexto NumeroDePrograma(const QString& texto, const QLocale& idioma, int decimales)
{
    // Both readings are made and compared. With two decimals, "1.000" in a language that groups by
    // points is 1 or 1000, so a null number comes back and the text is refused; with three
    // decimals it is 1. When only one reading succeeds, that one counts.
    const ZCNumeroTexto numero = ZCNumeroTexto::DeTexto(texto);
    const ZCNumeroTexto dePersona = ZCNumeroTexto::DeEscrito(texto, idioma);
    if (numero.EsNulo())
        return dePersona;
    return decimales < 3 && !dePersona.EsNulo() && numero != dePersona ? ZCNumeroTexto() : numero;
}

static QString HazNumero(int decimales, ZCDato& escrito, EEscribe quien)
{
    const auto motivo = [](const char* texto) { return QCoreApplication::translate("ZNumberSpinBox", texto); };
    const QLocale idioma;
    const QString texto = escrito.GetTexto().trimmed();
    const ZCNumeroTexto numero = quien == EEscribe::persona ? ZCNumeroTexto::DeTecleado(texto, idioma, decimales)
                                                            : NumeroDePrograma(texto, idioma, decimales);
    // The example follows the field: no decimals where it has none, and two at most even where it
    // allows more.
    if (numero.EsNulo())
        return motivo("No es un número escrito como %1.").arg(idioma.toString(1234.5, 'f', qMin(decimales, 2)));
    // Too many decimals are refused, not rounded, so nobody stores another number than the one
    // written.
    if (numero.GetDecimales() > decimales)
        return decimales ? motivo("Decimales, como mucho: %1.").arg(decimales) : motivo("No admite decimales.");
    // The way through text avoids a double, which would lose digits of long numbers.
    escrito = ZCDecimal(numero.GetTexto().toLatin1().constData()); // all digits count
    return {};
}

static QString HazFecha(EMITipoCampo tipo, ZCDato& escrito, const QString& antes)
{
    const ZCFormatoFecha formato(ZCFormatoFecha::DeLocale(tipo != tcHora, tipo != tcFecha), QLocale());
    const QDate hoy = QDate::currentDate();
    // What the text leaves out is taken from the moment before, which is itself read from its
    // visible text in the same format.
    const QDateTime leida = formato.Lee(escrito.GetTexto(), hoy, formato.Lee(antes, hoy));
    // Else as programs write them.
    const ZCDato tiempo = leida.isValid() ? ZCDato(ZCFormatoFecha::DeReloj(leida.date(), leida.time())) : escrito;
    const ZCDato valor = tipo == tcFecha  ? ZCDato(tiempo.GetFecha())
                         : tipo == tcHora ? ZCDato(tiempo.GetHora())
                                          : ZCDato(tiempo.GetTiempo());
    // A value that stays empty means that neither way of reading worked; `escrito` then keeps what
    // was written.
    if (!valor.IsEmpty()) {
        escrito = valor;
        return {};
    }
    const QDateTime ejemplo(QDate(QDate::currentDate().year(), 12, 31), QTime(18, 30));
    return QCoreApplication::translate("ZCEditFechaHora", tipo == tcHora ? "No hay tal hora. Se escriben así: %1"
                                                                         : "No hay tal fecha. Se escriben así: %1")
        .arg(formato.Escribe(ejemplo));
}

static QString HazBooleano(ZCDato& escrito)
{
    const QString texto = escrito.GetTexto().trimmed();
    const QString si = QCoreApplication::translate("ValorTecleado", "sí");
    const QString no = QCoreApplication::translate("ValorTecleado", "no");
    const bool afirma = !texto.compare(si, Qt::CaseInsensitive) || texto == QLatin1String("1");
    // `compare` gives 0 for equal texts, so this refuses what is neither of the two words nor "0".
    // The digits work in whatever language the words are translated to.
    if (!afirma && texto.compare(no, Qt::CaseInsensitive) && texto != QLatin1String("0"))
        return QCoreApplication::translate("ValorTecleado", "Se escribe \"%1\" o \"%2\".").arg(si, no);
    escrito = afirma;
    return {};
}

/// What is no text.
static bool SeLee(EMITipoCampo tipo)
{
    return tipo == tcNumerico || tipo == tcBooleano || tipo == tcFecha || tipo == tcHora || tipo == tcTiempo;
}

static QString HazEscrito(EMITipoCampo tipo, int decimales, ZCDato& escrito, EEscribe quien, const QString& antes)
{
    // Values that already have a type of their own pass as they are; only text is read.
    if (!SeLee(tipo) || escrito.GetTipo() != ZCDato::Texto)
        return {};
    if (escrito.GetTexto().trimmed().isEmpty()) {
        // Blanks alone clear the field. The value stays a text, by which LectorDeCampo knows that
        // there is no number to check against the range.
        escrito = QString();
        return {};
    }
    return tipo == tcNumerico   ? HazNumero(decimales, escrito, quien)
           : tipo == tcBooleano ? HazBooleano(escrito)
                                : HazFecha(tipo, escrito, antes);
}

QString HazValor(EMITipoCampo tipo, int decimales, ZCDato& escrito, EEscribe quien)
{
    return HazEscrito(tipo, decimales, escrito, quien, QString());
}

static QString FueraDeRango(double numero, double minimo, double maximo)
{
    // Both ends belong to the range. A NaN fails either comparison and is refused, too.
    if (minimo <= numero && numero <= maximo)
        return {};
    const auto limite = [](double n) { return QLocale().toString(n, 'f', QLocale::FloatingPointShortest); };
    return QCoreApplication::translate("ZNumberSpinBox", "Tiene que estar entre %1 y %2.")
        .arg(limite(minimo), limite(maximo));
}

/// A variable takes what a field of its type does.
static EMITipoCampo TipoTecleado(const ZCMapObjeto* campo)
{
    if (campo->GetTipo() != moVariable)
        return GetTipoCampo(campo);
    switch (GetTipoVariable(campo)) {
    case tvNumerico: return tcNumerico;
    case tvFecha: return tcFecha;
    case tvHora: return tcHora;
    case tvTiempo: return tcTiempo;
    case tvBooleano: return tcBooleano;
    // The other kinds of variable count as text, so no reader is made for them.
    default: return tcAlfaUtf16;
    }
}

/// The first and the last day of which a field can hold every moment; null ones where there are none.
static std::pair<QDate, QDate> DiasDeCampo(const ZCMapObjeto* campo)
{
    if (!campo || campo->GetTipo() == moVariable || GetTipoCampo(campo) != tcTiempo)
        return {};
    constexpr qint64 ultimo = 0xFFFFFFFE; // seconds, in four bytes
    // The first and the last day are left out because only part of them may fit. In UTC the last
    // second is on 7 February 2106 at 06:28:14, so the 6th is the last whole day.
    return {QDateTime::fromSecsSinceEpoch(0).date().addDays(1),
            QDateTime::fromSecsSinceEpoch(ultimo).date().addDays(-1)};
}

void PonLimites(ZCEditFechaHora& editor, const ZCMapObjeto* campo)
{
    const auto [primero, ultimo] = DiasDeCampo(campo);
    editor.setMinimumDate(primero);
    editor.setMaximumDate(ultimo);
}

/// How a field that is no text reads what is written for it. It outlives the field.
static std::function<QString(ZCDato&)> LectorDeCampo(const ZCMapObjeto* campo, EEscribe quien,
                                                     const QString& antes = {})
{
    const bool variable = campo->GetTipo() == moVariable;
    const EMITipoCampo tipo = TipoTecleado(campo);
    const int decimales = variable ? GetDecimalesVariable(campo) : GetDecimalesCampo(campo);
    double minimo = 0, maximo = 0;
    (variable ? GetRangosMinimoMaximoVariable : GetRangosMinimoMaximoCampo)(campo, minimo, maximo);
    // Type, decimals, limits and days are copied into the function, and the pointer to the field
    // is not; that is why it may be kept longer than the field.
    return [=, dias = DiasDeCampo(campo)](ZCDato& escrito) {
        const QString motivo = HazEscrito(tipo, decimales, escrito, quien, antes);
        // A cleared field has no day to compare and must not be refused for it.
        if (motivo.isEmpty() && dias.first.isValid() && !escrito.IsEmpty() &&
            (escrito.GetFecha() < dias.first || dias.second < escrito.GetFecha()))
            return QCoreApplication::translate("ZCEditFechaHora", "Esa fecha no se admite aquí.");
        // The range is checked only once a number has been made: an earlier reason goes first, and
        // a cleared field is not taken for 0.
        return motivo.isEmpty() && tipo == tcNumerico && escrito.GetTipo() != ZCDato::Texto
                   ? FueraDeRango(escrito.GetValor().toDouble(), minimo, maximo)
                   : motivo;
    };
}

/// A field of a record, which a variable is not.
static bool EsDeTextos(const ZCMapObjeto* campo)
{
    return campo && campo->GetTipo() != moVariable && EsCampoAlfabetico(GetTipoCampo(campo));
}

ZCLetras LetrasDeCampo(const ZCMapObjeto* campo)
{
    // These types have neither a length nor a set of letters. The whole text is judged by the same
    // reader that will later make the value, so the editor and the storing agree.
    if (campo && SeLee(TipoTecleado(campo)))
        return {0, nullptr, [lector = LectorDeCampo(campo, EEscribe::persona)](const QString& texto) {
                    // The reader changes what it gets, so it works on a copy and only its reason
                    // counts.
                    ZCDato escrito(texto);
                    return lector(escrito);
                }};
    ZCLetras letras;
    if (EsDeTextos(campo))
        letras = {GetLongitudCampoEnMemoria(campo), LetrasDelAlfabeto(GetTipoCampo(campo))};
    // Set for every kind that gets this far, even without a field, because HazValorDeCampo calls
    // `iguala` without asking whether there is one.
    letras.iguala = [admite = letras.admite](QString& texto) { IgualaLetras(texto, admite); };
    return letras;
}

ZCLetras LetrasDeSenda(const ZCMapObjeto* campo)
{
    ZCLetras letras = LetrasDeCampo(campo);
    // Without this step the letters of a path stay exactly as written; the length and the admitted
    // letters still hold.
    letras.iguala = nullptr;
    return letras;
}

QString TextoParaTeclear(const ZCMapObjeto* campo, QString visible)
{
    return campo && TipoTecleado(campo) == tcNumerico ? visible.replace('.', QLocale().decimalPoint()) : visible;
}

QString HazValorDeCampo(const ZCMapObjeto* campo, ZCDato& escrito, EEscribe quien, const QString& antes)
{
    // An empty value is accepted before anything else, so no limit can refuse it.
    if (escrito.IsEmpty())
        return {};
    if (campo && SeLee(TipoTecleado(campo)))
        return LectorDeCampo(campo, quien, antes)(escrito);
    // A content may be a page with its layout.
    if (escrito.GetTipo() != ZCDato::Texto ||
        (campo && campo->GetTipo() != moVariable && GetTipoCampo(campo) == tcObjeto))
        return {};
    const ZCLetras letras = LetrasDeCampo(campo);
    QString texto = escrito.GetTexto();
    // The letters are adapted and the ends trimmed before the text is judged, so the reason is
    // about what would be stored. `escrito` holds that adapted text even when a reason comes back.
    letras.iguala(texto);
    if (EsDeTextos(campo) && !texto.contains('\n')) // in several lines they put things below each other
        texto = texto.trimmed();
    escrito = texto;
    return letras.Motivo(texto);
}

/// An item of a fixed list, by its code or as people see it.
static QString HazItem(const ZCMapObjeto* tabla, ZCDato& escrito)
{
    const QString texto = escrito.GetTexto().trimmed();
    const QList<ZCMapObjeto*> items = GetSubObjetos(tabla, moTablaEstaticaItem);
    QStringList nombres;
    // All codes are tried before any name: if one item has the code "2" and another is called "2",
    // the first one is taken. The names are gathered in the second round, so the refusal can list
    // them all.
    for (const bool porNombre : {false, true})
        for (const ZCMapObjeto* item : items) {
            const QString codigo = item->GetIdentificador().GetTexto();
            if (!texto.compare(porNombre ? item->GetNombre() : codigo, Qt::CaseInsensitive)) {
                escrito = codigo;
                return {};
            }
            if (porNombre)
                nombres << item->GetNombre();
        }
    return QCoreApplication::translate("ValorTecleado", "Puede ser: %1.").arg(nombres.join(QStringLiteral(", ")));
}

QString HazValorParaTodas(const ZCMapObjeto* campo, ZCDato& escrito)
{
    // Blank text does not look for an item; it goes on below and clears the field like any other.
    const ZCMapObjeto* fija =
        campo && GetTipoCampoPuntero(campo) == cpEstatica && !escrito.GetTexto().trimmed().isEmpty()
            ? GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo))
            : nullptr;
    if (fija)
        return HazItem(fija, escrito);
    // Kept because the next call replaces the text with a value.
    const QString texto = escrito.GetTexto();
    const QString motivo = HazValorDeCampo(campo, escrito);
    if (!motivo.isEmpty() || escrito.GetTipo() != ZCDato::Tiempo)
        return motivo;
    // What comes from the moment before differs.
    const ZCFormatoFecha formato(ZCFormatoFecha::DeLocale(true, true), QLocale());
    const QDate hoy = QDate::currentDate();
    // The text is read over two moments that differ in day and hour. "18:30" gives the same hour
    // but two days, so only the hour is kept; a day alone gives 01:01 and 02:02, so only the day
    // is. Where both agree, the whole moment stays. The type of the value tells the caller which
    // half was written.
    const QDateTime uno = formato.Lee(texto, hoy, ZCFormatoFecha::Valor({2000, 1, 1}, {1, 1}));
    const QDateTime otro = formato.Lee(texto, hoy, ZCFormatoFecha::Valor({2000, 2, 2}, {2, 2}));
    if (uno.time() != otro.time())
        escrito = escrito.GetFecha();
    else if (uno.date() != otro.date())
        escrito = escrito.GetHora();
    return motivo;
}

QString FraseIlegible(QString texto, const QString& campo, const QString& motivo)
{
    constexpr int letras = 60;
    // A long text is cut to 60 characters and three dots, so that the sentence stays readable.
    if (texto.size() > letras)
        texto = texto.left(letras) + QStringLiteral("...");
    // The three texts go in with a single call: a "%2" that somebody typed is then not taken for a
    // place to fill.
    return QCoreApplication::translate("ZCPVControlFormulario", "\"%1\" no es un valor para \"%2\". %3")
        .arg(texto, campo, motivo);
}
