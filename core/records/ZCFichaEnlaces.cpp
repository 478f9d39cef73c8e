/*
 * Works out the values of a record that go beyond what it stores: calculated formulas, the text of
 * object fields, and fields reached over links to other records. Plain fields are read from the
 * ZCRegistro, formulas pass through Calcula, and SigueRuta walks a path of several names from
 * master to master. Tica picks a search by the kind of link and leaves the linked record read in
 * its own ZCFichaEnlaces, or resets that one when nothing is found. Plurals work the other way
 * round, through an index of the other table whose keys begin with this record's code. Formulas
 * that read other records share results through Calculados::delHilo while they are nested.
 */
#include "core/records/ZCFichaEnlaces.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Indice.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/AportesPorClave.h"
#include "core/records/Calculados.h"
#include "core/records/Claves.h"
#include "core/records/Mezcla.h"
#include "core/records/Parecido.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCTablaRegistros.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Lectura.h"

#include <QScopeGuard>
#include <QScopedValueRollback>

#include <algorithm>
#include <functional>

using Campo = ZCDisenoTabla::Campo;

// Values

const ZCCampoObjeto* ZCFichaEnlaces::GetObjetoTexto(const Campo& campo)
{
    // Drawings and binaries have no text to give, so they are not even loaded.
    if (campo.tipo != tcObjeto || campo.objeto == coDibujo || campo.objeto == coBinario)
        return nullptr;
    // Loaded at the first request. If loading fails, the second lookup gives null, which GetCampo
    // turns into an empty text.
    if (!GetRegistro()->GetCampoObjeto(campo.id))
        LoadCampoObjeto(campo.id);
    return GetRegistro()->GetCampoObjeto(campo.id);
}

// Reads the same record again in a second ZCFichaEnlaces and merges the differences into this one,
// but just when one of the fields about to be read could be affected by totals that were left out.
void ZCFichaEnlaces::PonTotalesAlDia(const QList<ZCIdentificadorPrimario>& leidos)
{
    // A field that is neither a formula nor a total cannot be out of date for this reason, and
    // does not justify another read.
    const auto puedeCambiar = [this](const ZCIdentificadorPrimario& id) {
        const Campo* campo = BuscaCampo(PosicionCampo(id));
        return campo && (campo->EsFormula() || EsTotal(GetTabla(), id, true));
    };
    // The mark holds the number of the record it was set for, so one left over from another record
    // does not count.
    if (!m_sinTotales || m_sinTotales != GetRegistro()->GetDir() ||
        std::none_of(leidos.cbegin(), leidos.cend(), puedeCambiar))
        return;
    // Cleared before the second read, so one mark causes one attempt at most, even if that read
    // fails.
    m_sinTotales = 0;
    const std::unique_ptr<ZCFichaEnlaces> ahora(CrearFicha(GetTabla()->GetFullID()));
    if (ahora && ahora->Leer(GetRegistro()->GetDir()) && *ahora->GetRegistro() != *GetRegistro())
        MezclaAlEscribir(*GetRegistro(), *ahora->GetRegistro());
}

// The result tells whether the field is a formula, not whether the calculation went well. A
// formula without text, or of a type beyond tcFormulaTiempo, gives true with an empty value, so
// callers do not go on to look for it in the stored record.
bool ZCFichaEnlaces::Calcula(const Campo& campo, ZCDato& valor)
{
    if (!campo.EsFormula())
        return false;
    valor.Reset();
    if (campo.tipo > tcFormulaTiempo || campo.formula.isEmpty())
        return true;
    const auto calcula = [&] { valor = ValorCalculado(campo.tipo, GetCalculador()->Calcular(campo.formula)); };
    // Without other records involved, neither a shared result nor deep nesting between records has
    // to be dealt with here.
    if (!campo.formula.GetCompilada().LeeOtrasFichas()) {
        calcula();
        return true;
    }
    // The Calculados in use is kept if it belongs to the same nivel. Otherwise this call puts its
    // own in place, and the rollback takes it away again on every way out.
    Calculados propios;
    const bool hay = Calculados::delHilo && Calculados::delHilo->nivel == propios.nivel;
    const QScopedValueRollback<Calculados*> usa(Calculados::delHilo, hay ? Calculados::delHilo : &propios);
    Calculados& ya = *Calculados::delHilo;
    // A changed record goes under number 0, and results with that number are not kept: its values
    // may differ from those of the stored one. Calculados::escrituras is part of the key, so a
    // result kept under another count is not found.
    const Calculados::Campo este(GetTabla(), GetRegistro()->HaCambiado() ? 0 : GetRegistro()->GetDir(), campo.id,
                                 Calculados::escrituras);
    // The outermost calculation does not look here; kept results serve those inside it.
    const auto hecho = ya.dentro ? ya.hechos.find(este) : ya.hechos.end();
    if (hecho != ya.hechos.end()) {
        valor = hecho->second.first;
        // The error is kept beside the value, so a reused result fails in the same way as the
        // calculation that produced it.
        GetCalculador()->PonError(hecho->second.second);
        return true;
    }
    const bool dentro = ya.dentro;
    // Put back before each attempt, because the formula may be calculated several times and an
    // error from an abandoned attempt must not stay.
    const Fallo anterior = GetCalculador()->GetUltimoError();
    // A reference to a shared state: 1 tells that nesting ran out, 2 is set below when repeating
    // would not help, and 0 lets the next attempt begin afresh.
    int& agotadas = ZCCalculador::Agotadas();
    const QScopedValueRollback<bool> entra(ya.dentro, true);
    // When more are inside each other than fit, those far inside come first.
    for (QVector<Calculados::Campo> faltan;; agotadas = 0) {
        // Say A reads B and so on down to K, where nesting runs out. K is noted and the outermost
        // call calculates it by itself, from little depth. Once K is in hechos, A is calculated
        // again and finds it there. If K runs out too, the one inside it goes on top of faltan and
        // is done before K.
        if (faltan.isEmpty()) {
            const Lectura lectura;
            GetCalculador()->SetUltimoError(anterior);
            calcula();
            // Inner calls finish first, so the first to note itself is the deepest, and those
            // around it leave the note alone. A result is kept only if nesting did not run out,
            // the Calculados outlives this call, the record is stored and unchanged, and its reads
            // were complete.
            if (agotadas == 1 && !ya.sinSitio)
                ya.sinSitio = este;
            else if (!agotadas && hay && std::get<zdir>(este) && lectura.Completa())
                ya.hechos.emplace(este, std::make_pair(valor, GetCalculador()->GetUltimoError()));
        } else {
            const auto& [tabla, n, id, escrituras] = faltan.constLast();
            const std::unique_ptr<ZCFichaEnlaces> otra(CrearFicha(tabla->GetFullID()));
            // The value itself is thrown away. What counts is that GetCampo goes through Calcula,
            // which leaves the result in hechos.
            ZCDato suyo;
            if (otra && otra->Leer(n))
                otra->GetCampo(otra->PosicionCampo(id), suyo);
        }
        // Repeating is left to the outermost call. The inner ones return with sinSitio and
        // agotadas as they are, so that it can see them.
        if (dentro)
            return true;
        const auto falta = std::exchange(ya.sinSitio, std::nullopt);
        // Worth another try only if it is a stored record, is neither this field nor one already
        // waiting, and nothing was written in between. Without the check against faltan, a circle
        // would go round forever.
        if (falta && std::get<zdir>(*falta) && *falta != este && !faltan.contains(*falta) &&
            std::get<quint64>(*falta) == std::get<quint64>(este)) {
            faltan.append(*falta);
            continue;
        }
        if (falta) // they read each other in a circle, or write
            agotadas = 2;
        // Ends when the formula itself came out, or when the one just calculated was not kept,
        // since a new attempt would run out at the same place. Otherwise it is taken off and the
        // loop goes on with the one below it, or with this formula.
        if (falta || faltan.isEmpty() || !ya.hechos.count(faltan.takeLast()))
            return true;
    }
}

void ZCFichaEnlaces::GetCampo(int i, QString& valor)
{
    valor.clear();
    const Campo* campo = BuscaCampo(i);
    ZCDato dato;
    if (!campo)
        return;
    if (campo->tipo == tcObjeto && campo->objeto != coDibujo && campo->objeto != coBinario) {
        if (const ZCCampoObjeto* objeto = GetObjetoTexto(*campo))
            objeto->GetTexto(valor);
    } else if (!campo->EsFormula()) {
        GetRegistro()->GetCampo(i, valor);
    } else if (!campo->formula.isEmpty() && campo->tipo <= tcFormulaTiempo && Calcula(*campo, dato)) {
        // Numbers take the decimals of the field; the other calculated types have their text made
        // from the value.
        valor =
            campo->tipo == tcFormulaNumerica ? dato.GetValor().toString(campo->decimales, false) : TextoDeValor(dato);
    }
}

void ZCFichaEnlaces::GetCampo(int i, QString& valor, const QString& formato)
{
    const Campo* campo = BuscaCampo(i);
    ZCDato dato;
    // The format reaches stored fields directly, but calculated ones only from ZCDato::Fecha on.
    // Other calculated values fall through to the plain GetCampo, which calculates them once more.
    if (campo && !campo->EsFormula() && campo->tipo != tcObjeto)
        GetRegistro()->GetCampo(i, valor, formato);
    else if (campo && !formato.isEmpty() && Calcula(*campo, dato) && dato.GetTipo() >= ZCDato::Fecha)
        valor = TextoConFormato(dato, formato);
    else
        GetCampo(i, valor);
}

// Shared by the typed versions of GetCampo. If the field does not exist, or is a formula that
// cannot be calculated, valor is left untouched, so a caller that needs a default must set it
// first.
template<class T, class F>
void ZCFichaEnlaces::Lee(int i, T& valor, F deDato)
{
    const Campo* campo = BuscaCampo(i);
    if (!campo)
        return;
    if (!campo->EsFormula()) {
        GetRegistro()->GetCampo(i, valor);
    } else if (campo->tipo <= tcFormulaTiempo && !campo->formula.isEmpty()) {
        ZCDato dato;
        Calcula(*campo, dato);
        // std::invoke accepts both a pointer to a method of ZCDato and a function such as the one
        // used for bool.
        valor = std::invoke(deDato, dato);
    }
}

void ZCFichaEnlaces::GetCampo(int i, ZCDecimal& valor)
{
    // Lee may leave the value alone, and a number must not keep what the caller had in it. The
    // date, time and bool versions do keep it.
    valor = 0;
    Lee(i, valor, &ZCDato::GetValor);
}

void ZCFichaEnlaces::GetCampo(int i, QDate& valor) { Lee(i, valor, &ZCDato::GetFecha); }
void ZCFichaEnlaces::GetCampo(int i, QTime& valor) { Lee(i, valor, &ZCDato::GetHora); }
void ZCFichaEnlaces::GetCampo(int i, QDateTime& valor) { Lee(i, valor, &ZCDato::GetTiempo); }
void ZCFichaEnlaces::GetCampo(int i, bool& valor)
{
    // Whatever is not zero counts as true, so a formula that gives -1 is true as well.
    Lee(i, valor, [](const ZCDato& dato) { return !dato.GetValor().IsZero(); });
}

void ZCFichaEnlaces::GetCampo(int i, ZCDato& valor)
{
    valor.Reset();
    const Campo* campo = BuscaCampo(i);
    // For a formula this is the end, even when it has nothing to calculate: valor then stays
    // reset.
    if (!campo || Calcula(*campo, valor))
        return;
    if (campo->tipo == tcObjeto && campo->objeto != coDibujo && campo->objeto != coBinario) {
        QString texto;
        GetCampo(i, texto);
        valor.SetTexto(texto);
    } else {
        GetRegistro()->GetCampo(i, valor);
    }
}

void ZCFichaEnlaces::GetCampo(int i, QVariant& valor)
{
    valor = QVariant();
    const Campo* campo = BuscaCampo(i);
    // The variant stays invalid here, which tells a formula that cannot be calculated from one
    // that gives an empty value.
    if (!campo || (campo->EsFormula() && (campo->tipo > tcFormulaTiempo || campo->formula.isEmpty())))
        return;
    if (campo->EsFormula() || campo->tipo == tcObjeto) {
        ZCDato dato;
        GetCampo(i, dato);
        dato.GetVariant(valor);
    } else {
        GetRegistro()->GetCampo(i, valor);
    }
}

// The last part of the path is the field to read and those before it are links. With three parts,
// two masters are followed and the third name is read from the second of them. It gives false,
// with an empty text, if the field does not exist or a link leads nowhere. A given error receives
// the formula's error instead of having it reported by the calculator.
bool ZCFichaEnlaces::SigueRuta(const QString& ruta, ZCDato& valor, const QString* formato, QString* error)
{
    QStringList partes;
    PartirIDCampo(ruta, partes);
    ZCFicha* ficha = this;
    for (int n = 0; n < partes.size(); ++n) {
        const ZCIdentificadorPrimario id(partes.at(n));
        // The first part belongs to this record, which is left as it is; just the masters reached
        // on the way are brought up to date.
        if (auto* maestro = n ? qobject_cast<ZCFichaEnlaces*>(ficha) : nullptr)
            maestro->PonTotalesAlDia({id});
        const int i = ficha->GetRegistro() ? ficha->GetRegistro()->GetDiseno().PosicionCampo(id) : -1;
        if (n + 1 == partes.size()) {
            if (i < 0) {
                valor.ResetTo(ZCDato::Texto);
                return false;
            }
            // The calculator is taken only for a last field that will really be calculated. For
            // another field, GetUltimoError could return an error from some earlier calculation.
            const Campo& campo = ficha->GetRegistro()->GetDiseno().GetCampo(i);
            ZCCalculador* calculador =
                error && campo.EsFormula() && campo.tipo <= tcFormulaTiempo && !campo.formula.isEmpty()
                    ? ficha->GetCalculador()
                    : nullptr;
            // Gives the rollback something to hold when there is no calculator to silence.
            bool propio = false;
            const QScopedValueRollback<bool> calla(calculador ? calculador->m_callaErrores : propio, true);
            QString texto;
            if (formato) {
                ficha->GetCampo(i, texto, *formato);
                // Read for a formula, an empty date and time keeps its type, so that it is not
                // taken for a text.
                valor.SetTexto(texto);
            } else if (error && campo.tipo == tcTiempo && ficha->IsEmpty(i)) {
                valor.ResetTo(ZCDato::Tiempo);
            } else {
                ficha->GetCampo(i, valor);
            }
            if (calculador)
                *error = calculador->GetUltimoError();
            return true;
        }
        if (ZCFicha* maestro = ficha->TicarMaestro(id)) {
            ficha = maestro;
            continue;
        }
        // A link to a static table has no record to go on to. Its value is the name of the item
        // that has the stored code, and parts of the path that follow are not looked at.
        valor.ResetTo(ZCDato::Texto);
        const Campo* campo = i < 0 ? nullptr : ficha->GetRegistro()->GetDiseno().BuscaCampo(i);
        const ZCMapObjeto* estatica = campo && campo->enlace == cpEstatica
                                          ? GetEstibador()->GetObjeto(moTablaEstatica, campo->tablaEstatica)
                                          : nullptr;
        if (!estatica)
            return false;
        QString codigo;
        ficha->GetRegistro()->GetCampo(i, codigo);
        valor.SetTexto(GetNombreItemTablaEstatica(estatica, ZCIdentificadorPrimario(codigo)));
        return true;
    }
    return true;
}

bool ZCFichaEnlaces::GetCampo(const QString& ruta, ZCDato& valor) { return SigueRuta(ruta, valor, nullptr); }
bool ZCFichaEnlaces::GetCampo(const QString& ruta, ZCDato& valor, const QString& formato)
{
    return SigueRuta(ruta, valor, &formato);
}

// Walks like SigueRuta but returns where the field is instead of its value. After a null, campo
// below 0 means that a name in the path does not exist; otherwise a link could not be followed.
ZCFichaEnlaces* ZCFichaEnlaces::Sigue(const QString& ruta, int& campo)
{
    QStringList partes;
    PartirIDCampo(ruta, partes);
    ZCFichaEnlaces* ficha = this;
    campo = 0;
    for (int n = 0; n < partes.size(); ++n) {
        const ZCIdentificadorPrimario id(partes.at(n));
        if (n)
            ficha->PonTotalesAlDia({id});
        campo = ficha->PosicionCampo(id);
        if (campo < 0)
            return nullptr;
        if (n + 1 == partes.size())
            return ficha;
        ficha = qobject_cast<ZCFichaEnlaces*>(ficha->TicarMaestro(id));
        if (!ficha || !ficha->GetRegistro())
            return nullptr;
    }
    return nullptr;
}

ZCDato ZCFichaEnlaces::LeeParaFormula(ZCCalculador& calculador, const QString& ruta, const QString* formato)
{
    ZCDato valor;
    QString error;
    int campo = 0;
    // Created before the path is walked, so that it covers the reads made on the way.
    const Lectura lectura;
    // SigueRuta gives the same false for a wrong name and for a link without a record. The second
    // walk tells them apart: the first is an error, the other gives the formula an empty text.
    if (!SigueRuta(ruta, valor, formato, &error))
        Sigue(ruta, campo);
    if (campo < 0)
        calculador.throwErrorCampoInexistente(ruta);
    if (!error.isEmpty())
        throw error;
    if (!lectura.Completa()) // an unread master is not one without values
        throw GetFraseErrorZatp(lectura.GetMotivo());
    return valor;
}

ZCFicha* ZCFichaEnlaces::LoadCampoObjeto(const QString& ruta, ZCIdentificadorPrimario& campo)
{
    ZCFicha* ficha = SigueEnlaces(ruta, campo);
    return ficha && ficha->LoadCampoObjeto(campo) ? ficha : nullptr;
}

// Searches

bool ZCFichaEnlaces::ExisteEnIndice(int k)
{
    ZCRegistro* registro = GetRegistro();
    const ZCDisenoIndice* indice = registro ? registro->GetDiseno().BuscaIndice(k) : nullptr;
    if (!indice || !registro->CalcularClaves(k))
        return false;
    const QByteArray clave = registro->GetKeydirArray(k)->GetClave(0);
    // A unique key must match whole, and only if this record meets the condition for being in the
    // index at all.
    if (indice->tipo == tiClaveUnica)
        return registro->CumpleCondicionParaIndexar(k, false) && BusKeyCual(clIgual, indice->id, clave.constData());
    // The number at the end of the key does not count.
    QByteArray hallada;
    // The last four bytes are set to zero, the lowest value, so the search lands on the first key
    // with the same beginning. Of a key of 14 bytes, the first 10 decide.
    return BusKeyCual(clIgualOMayor, indice->id,
                      clave.left(clave.size() - 4).leftJustified(clave.size(), '\0').constData(), &hallada) &&
           hallada.startsWith(clave.left(clave.size() - 4));
}

// A null codigo searches with the code already in the record; otherwise the given one is put there
// first, because the key is made from the record.
bool ZCFichaEnlaces::BuscaLeeCodigo(const char* codigo, int posicion)
{
    ZCRegistro* registro = GetRegistro();
    if (!registro || posicion < clIgual || posicion > clUltima)
        return false;
    if (codigo)
        SetCampo(registro->GetDiseno().GetCampoCodigo(), QString::fromLatin1(codigo));
    const ZCDisenoIndice* indice = registro->GetDiseno().BuscaIndice(registro->GetDiseno().GetIndiceCodigo());
    bool leida = false;
    if (indice) {
        const QByteArray clave(GetClaveCodigo(), indice->longitud);
        leida = posicion <= clIgualOMenor ? BuscaLeeKey(indice->id, clave.constData(), posicion)
                                          : BuscaLeeKey(indice->id, nullptr, clMayor);
    }
    // After a failed search for an exact code, the record must not keep a code that belongs to
    // nobody.
    if (!leida && posicion == clIgual)
        ZCFicha::Init();
    return leida;
}

// Links

ZCFicha* ZCFichaEnlaces::CrearFichaMaestro(const ZCIdentificadorPrimario& id)
{
    // Static tables are left out because their items are not records; SigueRuta takes the name
    // from them directly.
    const Campo* campo = BuscaCampo(PosicionCampo(id));
    return campo && campo->enlace != cpNinguno && campo->enlace != cpEstatica ? CrearFicha(campo->tablaEnlazada)
                                                                              : nullptr;
}

bool ZCFichaEnlaces::LeePorClave(const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                 const unsigned int* trn)
{
    // Index keys have a fixed length, so a shorter one is filled with zeros. A given trn asks for
    // the record to be locked as well as read; the same holds in the methods below.
    const QByteArray entera = clave.leftJustified(GetKeylen(indice), '\0');
    return trn ? BuscaLockLeeKey(indice, entera.constData(), *trn) : BuscaLeeKey(indice, entera.constData(), clIgual);
}

// Number 0 stands for no record and is not read.
bool ZCFichaEnlaces::LeePorNumero(zdir n, const unsigned int* trn) { return n && (trn ? LockLeer(n, *trn) : Leer(n)); }

// Returns the master with the linked record read in it, or null. Masters that are external,
// already read, without a code of their own or being filled in come back without a search that
// must succeed.
ZCFicha* ZCFichaEnlaces::Tica(const ZCIdentificadorPrimario& id, int posicion, const unsigned int* trn)
{
    ZCFicha* ficha = GetFichaMaestro(id);
    if (!ficha || EsMaestroExterno(id))
        return ficha;
    auto maestro = qobject_cast<ZCFichaEnlaces*>(ficha);
    const int i = PosicionCampo(id);
    const Campo* campo = BuscaCampo(i);
    if (!maestro || !maestro->GetRegistro() || !campo)
        return nullptr;
    // An empty field points to nobody. Moving to another position from an empty code is allowed,
    // though, so a plain master passes in that case.
    if (((campo->enlace == cpMaestro && posicion == clIgual) || campo->enlace == cpIndirectoReal) && IsEmpty(i)) {
        InitFichaMaestro(id);
        return nullptr;
    }
    if (campo->enlace == cpMaestro && maestro->GetRegistro()->GetDiseno().GetCampoCodigo() < 0)
        return maestro;
    // Saves a second read, but not if a lock is wanted or another position was asked for.
    if (!trn && posicion == clIgual && EsFichaMaestroDelCampo(i, maestro))
        return maestro;
    ZCTablaRegistros::GuardaClavesEscritas();

    // Half a record must not pass for the one that the field asks for next time, nor one that somebody else holds.
    auto olvida = qScopeGuard([&] { InitFichaMaestro(id); });
    bool leida = false;
    switch (campo->enlace) {
    case cpMaestro: leida = TicaPorCodigo(i, *maestro, posicion, trn); break;
    case cpIndirectoReal:
    case cpIndirectoVirtual: {
        QByteArray clave;
        GetCampoBuffer(i, clave);
        leida = !clave.isEmpty() && maestro->LeePorClave(campo->indice, clave, trn);
        break;
    }
    case cpSingularPorPosicion: leida = TicaPlural(i, *maestro, trn); break;
    case cpSingularPorIndice: leida = maestro->LeePorNumero(BuscaPunteroSingularPluralIndice(i), trn); break;
    case cpHermanoContiguo: leida = TicaHermano(i, *maestro, trn); break;
    case cpMaestroExtension:
        // What is being filled in stays until it is stored, whatever becomes of the code. A record that has been read
        // since then may have one of its own.
        if (trn || !EsMaestroTecleado(id) || EsComoSeLeyo())
            leida = TicaExtension(*maestro, trn);
        // Finding no stored extension is no failure while one is being typed in: it is returned as
        // it stands, and the guard is dismissed so that it is not reset.
        if (!leida && !trn && EsMaestroTecleado(id)) {
            olvida.dismiss();
            return maestro;
        }
        break;
    default: olvida.dismiss(); return maestro;
    }
    if (!leida)
        return nullptr;
    olvida.dismiss();
    // The master now holds a stored record, so it no longer counts as typed in.
    OlvidaMaestroTecleado(id);
    return maestro;
}

bool ZCFichaEnlaces::TicaPorCodigo(int i, ZCFichaEnlaces& maestro, int posicion, const unsigned int* trn)
{
    const ZCDisenoTabla::Puntero diseno = maestro.GetRegistro()->GetPunteroDiseno();
    const ZCDisenoIndice* indice = diseno->BuscaIndice(diseno->GetIndiceCodigo());
    if (!indice)
        return false;
    // The search is made from a record aside: the master may be a new one that somebody is filling in.
    const QByteArray clave = GetClaveDelMaestro(*GetRegistro(), i, diseno);
    if (clave.isNull())
        return false;
    // With a master being typed in, the index is asked first without reading a record, and the
    // reads below are tried only if there is one.
    if (EsMaestroTecleado(BuscaCampo(i)->id) && !maestro.BusKeyCual(posicion, indice->id, clave.constData()))
        return false;
    const bool leida = trn                         ? maestro.BuscaLockLeeKey(indice->id, clave.constData(), *trn)
                       : posicion <= clIgualOMenor ? maestro.BuscaLeeKey(indice->id, clave.constData(), posicion)
                                                   : maestro.BuscaLeeKey(indice->id, nullptr, clMayor);
    // Another position finds a record with another code. If the next after 5 is 7, the field must
    // become 7, or field and master would disagree.
    if (leida && posicion != clIgual)
        FichaMaestroToCampo(i);
    return leida;
}

bool ZCFichaEnlaces::TicaPlural(int i, ZCFichaEnlaces& maestro, const unsigned int* trn)
{
    const Campo* campo = BuscaCampo(i);
    if (campo->formula.isEmpty())
        return false;
    ZCTabladir lista;
    // Just the list of numbers is wanted; the ZCFichaEnlaces that comes with it belongs to the
    // caller and is deleted at once.
    delete CargarHistorico(campo->plural, lista, true);
    if (!lista.count())
        return false;
    ZCCalculador* calculador = GetCalculador();
    // The formula sees the number of records in system variable 0. The former value is put back
    // afterwards, since a calculation around this one may be using it.
    const ZCDato antes = calculador->GetVariableSistema(0);
    calculador->SetVariableSistema(0, lista.count());
    const int posicion = calculador->Calcular(campo->formula).GetValor().toInt32();
    calculador->SetVariableSistema(0, antes);
    // Positions count from 1: with 12 records, a formula that gives the count reads lista.at(11).
    // Zero and negative results find nothing.
    return posicion > 0 && maestro.LeePorNumero(lista.at(unsigned(posicion - 1)), trn);
}

/// Where a record stands among the others of an index. A new one has no number yet, and maybe no automatic code: it
/// will get the highest.
static QByteArray LugarEnIndice(ZCRegistro& registro, int k)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const ZCDisenoIndice& indice = *diseno.BuscaIndice(k);
    const QByteArray clave = registro.GetKeydirArray(k)->GetClave(0);
    if (registro.GetDir())
        return clave;
    // Bytes of the key that are already certain; the rest become 0xFF to sort last. With parts of
    // 8, 4 and 6 bytes, an index length of 22 and the code still to come in the second part, only
    // the first 8 are kept. With the code known it would be 18. Going backwards, the loop ends at
    // the first part that holds the code.
    int conocida = indice.LongitudPartes(indice.partes.size());
    const int codigo = diseno.GetCampoCodigo();
    if (codigo >= 0 && registro.IsEmpty(codigo) &&
        GetModoGenerarClave(::GetCampo(registro.GetTabla(), codigo)) != gclNo)
        for (int p = indice.partes.size() - 1; p >= 0; --p)
            if (indice.partes.at(p).campo == codigo)
                conocida = indice.LongitudPartes(p);
    return clave.left(conocida).leftJustified(indice.longitud, '\xff');
}

bool ZCFichaEnlaces::TicaHermano(int i, ZCFichaEnlaces& maestro, const unsigned int* trn)
{
    const Campo* campo = BuscaCampo(i);
    ZCRegistro& registro = *GetRegistro();
    const int k = registro.GetDiseno().PosicionIndice(campo->indice);
    if (k < 0 || !registro.CalcularClaves(k))
        return false;
    const QByteArray clave = LugarEnIndice(registro, k);
    QByteArray hallada;
    const int hacia = campo->siguiente ? clMayor : clMenor;
    zdir n = maestro.BusKeyCual(hacia, campo->indice, clave.constData(), &hallada);
    // The found key is copied because the same variable receives the next one.
    while (n && n == registro.GetDir()) // on its way to another place it meets itself at the stored one
        n = maestro.BusKeyCual(hacia, campo->indice, QByteArray(hallada).constData(), &hallada);
    // The neighbour must share the first partesComunes parts. With 1, the search does not pass
    // from the last record of one group to the first of the next.
    const int comunes = registro.GetDiseno().BuscaIndice(k)->LongitudPartes(campo->partesComunes);
    return n && hallada.startsWith(clave.left(comunes)) && maestro.LeePorNumero(n, trn);
}

// True for a stored record whose code has not been touched since it was read.
bool ZCFichaEnlaces::EsComoSeLeyo() const
{
    const ZCRegistro& registro = *GetRegistro();
    return registro.GetDir() && !registro.HaCambiado(registro.GetDiseno().GetCampoCodigo());
}

// An extension is stored under the same code as this record, so the key of this record's code
// index is looked up in that of the other table.
bool ZCFichaEnlaces::TicaExtension(ZCFichaEnlaces& maestro, const unsigned int* trn)
{
    const ZCDisenoTabla& diseno = maestro.GetRegistro()->GetDiseno();
    const ZCDisenoIndice* indice = diseno.BuscaIndice(diseno.GetIndiceCodigo());
    const int k = GetRegistro()->GetDiseno().GetIndiceCodigo();
    const auto busca = [&](ZCRegistro& registro) -> zdir {
        if (!indice || registro.IsEmpty(registro.GetDiseno().GetCampoCodigo()) || !registro.CalcularClaves(k))
            return 0;
        // Both indexes may differ in length, hence the padding to that of the extension.
        const QByteArray clave = registro.GetKeydirArray(k)->GetClave(0).leftJustified(indice->longitud, '\0');
        return maestro.BusKeyCual(clIgual, indice->id, clave.constData());
    };
    // If the code was changed, the extension may still be under the former one. That is tried
    // first, and the present code only if nothing is there.
    const auto guardada = GetConOtroCodigo();
    const zdir n = guardada ? busca(*guardada) : 0;
    return maestro.LeePorNumero(n ? n : busca(*GetRegistro()), trn);
}

// Plurals

ZCFichaEnlaces* ZCFichaEnlaces::CrearFichaHistorico(const ZCIdentificadorPrimario& id)
{
    const ZCMapObjeto* plural = GetTabla() ? GetTabla()->GetObjeto(moHistorico, id) : nullptr;
    return plural ? CrearFicha(GetIDTablaHistorico(plural)) : nullptr;
}

// The code under which other records name this one. While a change from 5 to 8 is not stored, they
// still say 5, so the former key is the one to search with. Empty if there is no code key.
QByteArray ZCFichaEnlaces::GetClaveDePlurales()
{
    const char* clave = GetClaveCodigo();
    const QByteArray ahora(clave, clave ? GetKeylenCodigo() : 0);
    const auto guardada = clave ? GetConOtroCodigo() : nullptr;
    const ZCDisenoTabla& diseno = GetRegistro()->GetDiseno();
    if (!guardada || !guardada->CalcularClaves(diseno.GetIndiceCodigo()))
        return ahora;
    const QByteArray antes = guardada->GetKeydirArray(diseno.GetIndiceCodigo())->GetClave(0);
    const ZCIdentificadorPrimario indice = diseno.BuscaIndice(diseno.GetIndiceCodigo())->id;
    // The former code is used only while the index still leads from it to this very record; by now
    // it may be gone or belong to another.
    return BusKeyCual(clIgual, indice, antes.constData()) == guardada->GetDir() ? antes : ahora;
}

/// Nothing points to a new record without a code.
static bool PuedenNombrarla(const ZCRegistro& registro, const QByteArray& codigo)
{
    // A key of nothing but zero bytes is an empty code. A stored record may be searched for even
    // with that.
    return registro.GetDir() || codigo.count('\0') != codigo.size();
}

ZCFicha* ZCFichaEnlaces::CargarHistorico(const ZCIdentificadorPrimario& id, ZCTabladir& lista, bool)
{
    // Emptied before anything can fail, so a caller does not find numbers from an earlier search.
    lista.LiberarAllBloques();
    ZCTablaRegistros::GuardaClavesEscritas();
    std::unique_ptr<ZCFichaEnlaces> ficha(CrearFichaHistorico(id));
    const QByteArray codigo = ficha ? GetClaveDePlurales() : QByteArray();
    if (codigo.isEmpty())
        return nullptr;
    // A record that nobody can name still gets its ZCFichaEnlaces, with an empty list. Null means
    // that there is no such plural or no code key. The caller owns what is returned.
    if (PuedenNombrarla(*GetRegistro(), codigo))
        ficha->BusTdParte(GetIndiceHistorico(GetTabla()->GetObjeto(moHistorico, id)), codigo, lista);
    return ficha.release();
}

// Gives the number of the one record of a plural that the field's modoBuscar picks, or 0. The key
// searched for is this record's code, then the values of the resolution formulas, then a filler up
// to the full length.
zdir ZCFichaEnlaces::BuscaPunteroSingularPluralIndice(int i)
{
    const Campo* campo = BuscaCampo(i);
    auto maestro = campo ? qobject_cast<ZCFichaEnlaces*>(GetFichaMaestro(campo->id)) : nullptr;
    const ZCMapObjeto* plural = campo ? GetTabla()->GetObjeto(moHistorico, campo->plural) : nullptr;
    QByteArray propia = GetRegistro() ? GetClaveDePlurales() : QByteArray();
    if (!maestro || !maestro->GetRegistro() || !plural || propia.isEmpty() || !PuedenNombrarla(*GetRegistro(), propia))
        return 0;
    const ZCDisenoTabla::Puntero diseno = maestro->GetRegistro()->GetPunteroDiseno();
    const ZCDisenoIndice* indice = diseno->BuscaIndice(GetIndiceHistorico(plural));
    if (!indice || indice->longitud < propia.size())
        return 0;
    propia = propia.leftJustified(indice->lugar, '\0');

    // The filler decides on which side of equal beginnings the search starts: zeros go before
    // them, 0xFF behind them. Looking for the last with 0xFF and clIgualOMenor lands on the last
    // key that begins with this code.
    struct Busqueda
    {
        EPosicionClave posicion;
        char relleno;
    };
    // By EMIModoBuscarCampo.
    static const Busqueda busquedas[] = {{clIgualOMayor, '\0'},  {clIgualOMayor, '\0'}, {clIgualOMenor, '\xFF'},
                                         {clMayor, '\xFF'},      {clMenor, '\0'},       {clIgualOMayor, '\0'},
                                         {clIgualOMenor, '\xFF'}};
    // The mode is used directly as a place in the table above, so the order of both must agree and
    // a value outside must not get through.
    if (campo->modoBuscar < mbuIgual || campo->modoBuscar > mbuUltimo)
        return 0;
    const Busqueda& busqueda = busquedas[campo->modoBuscar];
    QByteArray clave = propia.leftJustified(indice->longitud, busqueda.relleno);
    QVector<QPair<int, ZCDato>> textos; // by part
    QVector<QPair<int, int>> enlaces;   // place and length: who is near in the order, but of another one, is not meant
    // First and last need just the code and the filler, so the resolution formulas are not
    // calculated for them.
    if (campo->modoBuscar != mbuPrimero && campo->modoBuscar != mbuUltimo) {
        const ZCDisenoTabla& suyo = GetRegistro()->GetDiseno();
        // The first parts of the index hold this record's code; the formulas fill those that come
        // after.
        int parte = suyo.BuscaIndice(suyo.GetIndiceCodigo())->partes.size();
        int pos = propia.size();
        bool ultimoPuedeVariar = false;
        for (const ZCFormula& formula : campo->resolucion) {
            ZCDato valor = GetCalculador()->Calcular(formula);
            if (parte >= indice->PartesParaBuscar())
                continue;
            const int cual = indice->ParteParaBuscar(parte++);
            const ZCDisenoParte& p = indice->partes.at(cual);
            // A part that does not fit whole is not begun, and neither are those after it.
            if (pos + p.longitud > clave.size())
                break;
            // A day is all of its moments: up to it means up to its end, and behind it what comes after that.
            if (busqueda.relleno && p.tipo == tcTiempo && valor.GetTipo() == ZCDato::Fecha &&
                valor.GetFecha().isValid())
                valor = ZCDato(QDateTime(valor.GetFecha(), QTime(23, 59, 59)));
            // The filler may be 0xFF, and none of it must remain inside a part that has a value.
            std::fill_n(clave.data() + pos, p.longitud, '\0');
            EmpaquetaParte(p, valor, clave.data() + pos);
            pos += p.longitud;
            // Kept whole for the comparison at the end, because the key may hold just the
            // beginning of a text.
            if (EsCampoAlfabetico(p.tipo))
                textos.append({cual, valor});
            const Campo* suCampo = p.campo < 0 ? nullptr : &diseno->GetCampo(p.campo);
            const bool esEnlace = suCampo && suCampo->enlace != cpNinguno;
            if (esEnlace)
                enlaces.append({pos - p.longitud, p.longitud});
            // What comes last may be a scale: a size, a year.
            ultimoPuedeVariar = esEnlace && (campo->modoBuscar == mbuMayor || campo->modoBuscar == mbuMenor ||
                                             suCampo->enlace == cpEstatica || parte == indice->PartesParaBuscar());
        }
        // The flag speaks of the last part written, and is true only if that part was a link, so
        // the entry removed is its own. Looking for a greater size of an article, the article must
        // match but the size may differ.
        if (ultimoPuedeVariar)
            enlaces.removeLast();
    }
    QByteArray hallada;
    const bool exacta = campo->modoBuscar == mbuIgual;
    const zdir n = maestro->BusKeyCual(exacta && indice->tipo == tiClaveUnica ? clIgual : busqueda.posicion, indice->id,
                                       clave.constData(), &hallada);
    // The equal key counts without its number; any other must at least belong to this record.
    const int comun = !exacta ? propia.size() : indice->tipo == tiClaveUnica ? clave.size() : clave.size() - 4;
    // A search for the nearest key finds something even where nothing fits. Of an equal key of 20
    // bytes in an index that is not unique, the first 16 must match; in the other modes, this
    // record's code. The links are then compared at their own places.
    if (!n || !hallada.startsWith(clave.left(comun)) ||
        std::any_of(enlaces.cbegin(), enlaces.cend(),
                    [&](const auto& e) { return hallada.mid(e.first, e.second) != clave.mid(e.first, e.second); }))
        return 0;
    // Only an equal search with text parts in an index that is not unique can have several
    // candidates to choose from. If the found record cannot be read, its number is returned
    // without comparing.
    if (!exacta || indice->tipo == tiClaveUnica || textos.isEmpty() || !maestro->Leer(n))
        return n;
    // Of a long text the key holds the beginning only. Who has all of it goes first.
    const auto parecido = [&] {
        // A record is worth as much as its worst text: one part that fits badly is not made up for
        // by the others.
        int peor = parecidoIgual;
        for (const auto& texto : qAsConst(textos))
            peor = qMin(peor, maestro->ParecidoA(indice->partes.at(texto.first), texto.second, true, parecidoIgual));
        return peor;
    };
    // The rest of the records with the same key are listed only if the first one falls short of
    // parecidoPlegado. If none of them reaches it, the first one found stands, so texts alone do
    // not turn a found key into 0.
    ZCTabladir iguales;
    return parecido() < parecidoPlegado && maestro->BusTdParte(indice->id, clave.left(comun), iguales) &&
                   maestro->LeeLaMasParecida(iguales, parecidoPlegado, parecido)
               ? maestro->GetRegistro()->GetDir()
               : n;
}
