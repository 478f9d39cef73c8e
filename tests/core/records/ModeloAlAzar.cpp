/*
 * Works out what a change of one record does to all the others, as the measure for the real
 * tables. Haz starts it; Alta, Modifica and Baja run the triggers before the change, apply it, and
 * leave the later triggers to Sigue, which tells the masters through Avisa, and that may call
 * Modifica again further up. Deleted records stay in `f`, so a link can be a place in it, and
 * codes and totals are worked out through links when asked for. Entera encloses each change and
 * puts `f` back if it fails.
 */
#include "ModeloAlAzar.h"

#include "AccionesAlAzar.h"

#include <algorithm>
#include <utility>

namespace AlAzar {

// Who is who

int Modelo::GetMaestro(int n, int suma) const
{
    // `suma` tells which of the two sums is meant: 0 goes by the link of the table, 1 by the key
    // K. Grupos is table 0 and has no master.
    return suma ? BuscaPorClave(f[n].v[K]) : f[n].tabla ? f[n].a[enlaces[f[n].tabla] - G] : -1;
}

int Modelo::BuscaPorClave(qint64 clave) const
{
    for (int n = 0; clave && n < int(f.size()); ++n)
        if (f[n].hay && f[n].tabla == Grupos && f[n].v[CLAVE] == clave)
            return n;
    return -1;
}

qint64 Modelo::Codigo(int n, Campo campo) const
{
    const Ficha& r = f[n];
    // A line takes its group from its part, which may have moved: if the part is now in group 3,
    // the answer is 3, even if the line still has 2 in its own G. Without a link, what the record
    // has written counts.
    if (campo == G && r.tabla == Lineas && r.a[1] >= 0)
        return Codigo(r.a[1], G);
    return r.a[campo - G] >= 0 ? f[r.a[campo - G]].v[ID] : r.v[campo];
}

int Modelo::Busca(int tabla, qint64 codigo, qint64 grupo, int menos) const
{
    // Code 0 finds nobody. The group matters only for parts, whose codes are unique within it
    // alone, and `menos` keeps a record from finding itself.
    for (int n = 0; codigo && n < int(f.size()); ++n)
        if (n != menos && f[n].hay && f[n].tabla == tabla && f[n].v[ID] == codigo &&
            (tabla != Partes || Codigo(n, G) == grupo))
            return n;
    return -1;
}

/// What people have written there, and what others add.
qint64 Modelo::GetTotal(int n, Campo campo) const
{
    // The record holds only its own share. With 4 in S and two details that have told 3 and 5, the
    // total is 12; N gets 1 for each of them.
    qint64 total = f[n].v[campo];
    for (const Ficha& otra : f)
        if (otra.dicho[campo == T].a == n)
            total += campo == N ? 1 : otra.dicho[campo == T].valor;
    return total;
}

Ficha Modelo::Guardada(int n) const
{
    Ficha r = f[n];
    for (const Campo campo : {G, E})
        r.v[campo] = Codigo(n, campo);
    for (const Campo campo : {S, N, T})
        r.v[campo] = GetTotal(n, campo);
    return r;
}

QVector<int> Modelo::Nombran(const Ficha& r, int tabla) const
{
    QVector<int> suyos;
    // This goes by codes and not by links, so it also finds those that name the record without
    // being linked to it.
    for (int n = 0; r.v[ID] && n < int(f.size()); ++n)
        if (f[n].hay && f[n].tabla == tabla && Codigo(n, r.tabla == Grupos ? G : E) == r.v[ID] &&
            (r.tabla != Partes || Codigo(n, G) == r.v[G]))
            suyos.append(n);
    const auto resto = [this](int n) { return f[n].tabla == Partes ? f[n].v[ID] : Codigo(n, E); };
    // The order of the keys in the indexes: parts by ID, the others by E, and equal ones as they
    // stand in `f`. It matters because the changes that follow are made one after the other.
    std::stable_sort(suyos.begin(), suyos.end(), [&](int x, int y) { return resto(x) < resto(y); });
    return suyos;
}

QVector<int> Modelo::Nombran(const Ficha& r) const
{
    return r.tabla == Notas    ? QVector<int>()
           : r.tabla == Grupos ? Nombran(r, Lineas) + Nombran(r, Partes)
                               : Nombran(r, r.tabla + 1);
}

QVector<int> Modelo::GetDetalles(const Ficha& r) const
{
    // `r` may have a code that is not stored yet, while the details still name the stored one.
    // Only a record that is not there goes by its own values.
    for (int n = 0; n < int(f.size()); ++n)
        if (f[n].hay && f[n].tabla == r.tabla && f[n].v[NAME] == r.v[NAME])
            return Nombran(Guardada(n), r.tabla + 1);
    return Nombran(r, r.tabla + 1);
}

/// Finds out anew whom the record names.
void Modelo::Enlaza(int n)
{
    Ficha& r = f[n];
    // The codes are copied before the links are sought. A record whose master is not found so
    // keeps the code it names, and Adopta can link it later.
    const Ficha suya = Guardada(n);
    r.v[G] = suya.v[G];
    r.v[E] = suya.v[E];
    if (r.tabla == Partes || r.tabla == Lineas)
        r.a[0] = Busca(Grupos, r.v[G]);
    if (r.tabla == Lineas || r.tabla == Notas)
        r.a[1] = Busca(r.tabla - 1, r.v[E], r.v[G]);
}

bool Modelo::EsAutomatica(int tabla) const
{
    return std::any_of(m_reglas.cbegin(), m_reglas.cend(),
                       [tabla](const Regla& regla) { return regla.tabla == tabla && !acciones[regla.accion].hace; });
}

/// The one behind the last, which nobody has named yet.
Error Modelo::PonCodigo(int n, Ficha& r) const
{
    qint64 ultimo = 0;
    for (int m = 0; m < int(f.size()); ++m)
        if (m != n && f[m].hay && f[m].tabla == r.tabla && (r.tabla != Partes || Codigo(m, G) == r.v[G]))
            ultimo = qMax(ultimo, f[m].v[ID]);
    // Behind codes 2 and 5 comes 6, or 7 if somebody names 6 already. The first part of a group
    // goes by its own code instead, so 3 becomes 4.
    r.v[ID] = (ultimo || r.tabla != Partes ? ultimo : r.v[ID]) + 1;
    r.v[ID] += !Nombran(r).isEmpty();
    return Nombran(r).isEmpty() ? Ninguno : Abierto;
}

// What a write does

/// What has changed from `antes` to `ahora`, by the rules of a change.
Error Modelo::Guarda(int n, const Ficha& antes, Ficha ahora)
{
    const bool nueva = !f[n].hay;
    if (antes.v == ahora.v && !nueva)
        return Ninguno;
    const bool otroGrupo = ahora.tabla == Partes && antes.v[G] != ahora.v[G];
    // A new record gets a code only if it has none or one that is taken, but a part that moves to
    // another group gets one in any case.
    if (EsAutomatica(ahora.tabla) &&
        (nueva ? !ahora.v[ID] || Busca(ahora.tabla, ahora.v[ID], ahora.v[G]) >= 0 : otroGrupo)) {
        if (const Error error = PonCodigo(n, ahora))
            return error;
        Anota(codigoPuesto);
    } else if (otroGrupo && !nueva) {
        Anota(codigoQueSeQueda);
    }
    const qint64 era = f[n].v[ID];
    for (const Campo campo : {G, E}) // as it is stored, before it names another one
        f[n].v[campo] = Codigo(n, campo);
    // Only differences are written, so what others have changed meanwhile stays. For totals the
    // difference goes to the own share: with 4 of 12 its own, writing 10 leaves 2, and the total
    // is 10.
    for (int c = 0; c < NumeroCampos; ++c)
        if (c == S || c == N || c == T)
            f[n].v[c] += ahora.v[c] - antes.v[c];
        else if (ahora.v[c] != antes.v[c])
            f[n].v[c] = ahora.v[c];
    if (antes.v[G] != ahora.v[G] || antes.v[E] != ahora.v[E]) {
        // The old links go first, or Enlaza would read the codes of the former masters through
        // them instead of the new ones.
        f[n].a[0] = f[n].a[1] = -1;
        Enlaza(n);
    }

    const Ficha r = Guardada(n);
    // From here on the answer can be Repetida with the record already changed. Entera has to put
    // it back, so this must not be called outside of it.
    if (!r.v[ID] || (r.tabla == Partes && r.a[0] < 0) || Busca(r.tabla, r.v[ID], r.v[G], n) >= 0)
        return Repetida;
    for (int m = 0; m < int(f.size()); ++m) {
        const Ficha& otra = f[m];
        if (m != n && otra.hay && otra.tabla == r.tabla && (otra.v[NAME] == r.v[NAME] || otra.v[CLAVE] == r.v[CLAVE]))
            return Repetida;
        // Parts go with their group, and may come to others that name it already.
        if (r.tabla == Grupos && otra.hay && otra.tabla == Partes && otra.a[0] == n &&
            Busca(Partes, otra.v[ID], r.v[ID], m) >= 0)
            return Repetida;
    }
    f[n].hay = true;
    // Linked records follow a new code by themselves, but what they have told names the old one,
    // and Adopta searches by that.
    if (!nueva && r.v[ID] != era) {
        m_otroCodigo = true;
        for (Ficha& otra : f) {
            if (r.tabla == Grupos && otra.dicho[0].g == era)
                otra.dicho[0].g = r.v[ID];
            if (otra.dicho[0].a == n)
                otra.dicho[0].e = r.v[ID];
        }
    }
    Adopta(n, nueva);
    return Ninguno;
}

/// Records that have named a code or a key before this one had it. A total that it has brought holds them already.
/// Those that are being written count as masters know them, and tell the rest themselves.
void Modelo::Adopta(int cambiada, bool nueva)
{
    const Ficha traida = f[cambiada];
    for (int m = 0; m < int(f.size()); ++m) {
        if (m == cambiada || (!f[m].hay && !f[m].enCurso) || f[m].tabla == Grupos)
            continue;
        if (f[m].hay && GetMaestro(m) < 0)
            Enlaza(m);
        for (int suma = 0; suma < 2; ++suma) {
            Ficha::Dicho& dicho = f[m].dicho[suma];
            const Ficha::Dicho ahora = f[m].enCurso ? dicho : GetAporte(m, suma);
            const int n = !f[m].enCurso ? ahora.a
                          : suma        ? BuscaPorClave(dicho.e)
                                        : Busca(f[m].tabla - 1, dicho.e, dicho.g);
            // Who has got another code keeps those that it had.
            if (n == dicho.a || (!suma && dicho.a >= 0 && f[dicho.a].hay))
                continue;
            dicho = ahora;
            dicho.a = n;
            if (suma || n < 0)
                continue;
            const auto trajo = [&](Campo campo) { return nueva && n == cambiada && traida.v[campo]; };
            // A new group that brings S=9 and N=2 and adopts a part worth 4 keeps 5 and 1 as its
            // own share, so that the totals are still 9 and 2. Had it brought none, they would
            // become 4 and 1.
            f[n].v[S] -= trajo(S) ? dicho.valor : 0;
            f[n].v[N] -= trajo(N) ? 1 : 0;
            if (!trajo(U))
                f[n].v[U] = dicho.dia;
        }
    }
}

Ficha::Dicho Modelo::GetAporte(int n, int suma) const
{
    const Ficha& r = f[n];
    // A deleted record tells nothing, which is how Avisa takes its amount from the masters.
    if (!r.hay || (suma && r.tabla != Notas))
        return {};
    return suma ? Ficha::Dicho{GetMaestro(n, 1), r.v[B], 0, 0, r.v[K]}
                : Ficha::Dicho{GetMaestro(n), r.v[B] + r.v[F] + GetTotal(n, S), r.v[D], Codigo(n, G),
                               r.tabla == Partes ? Codigo(n, G) : Codigo(n, E)};
}

/// Tells the masters what they do not know yet. Who learns nothing new is not written.
Error Modelo::Avisa(int n)
{
    // Copies, not references, because Modifica below may make `f` grow or put it back. The new
    // values are stored before any master is written, since GetTotal reads them.
    const Ficha::Dicho antes[] = {f[n].dicho[0], f[n].dicho[1]}, ahora[] = {GetAporte(n, 0), GetAporte(n, 1)};
    std::copy(std::begin(ahora), std::end(ahora), f[n].dicho);
    for (int suma = 0; suma < 2; ++suma) {
        const Ficha::Dicho &era = antes[suma], &es = ahora[suma];
        const bool otro = era.a != es.a;
        Valores dice;
        if (!suma && es.a >= 0 && (otro || era.dia != es.dia) && f[es.a].v[U] != es.dia)
            dice = {{U, es.dia}};
        Error error = Ninguno;
        // The former master learns of the loss first, then the new one of the gain. A change
        // without values is enough: the totals are right already, but its triggers have to run and
        // its own masters be told.
        if (otro && era.a >= 0 && f[era.a].hay && (!suma || era.valor))
            error = Modifica(era.a, {});
        if (!error && es.a >= 0 && f[es.a].hay &&
            (!dice.isEmpty() || (otro ? !suma || es.valor : era.valor != es.valor)))
            error = Modifica(es.a, dice);
        if (error)
            return error == Repetida ? Rechazada : error; // its own key is free
        if (es.valor && (otro || era.valor != es.valor))
            Anota(suma ? sumaPorClave : sumaEnMaestro);
        if (!dice.isEmpty())
            Anota(ultimaPalabra);
    }
    return Ninguno;
}

/// What a trigger behind the change writes into its own record is stored before it writes others, and in the end.
Error Modelo::Dispara(int n, int momento, Ficha& r)
{
    // Behind a deletion `hay` is false, so the triggers see the record as it was passed, and
    // nothing is stored in the end.
    const bool detras = momento % 3 && f[n].hay;
    Ficha antes = r = detras ? Guardada(n) : r;
    Error error = Ninguno;
    for (const Regla& regla : m_reglas) {
        if (error || regla.tabla != r.tabla || regla.momento != momento || !acciones[regla.accion].hace)
            continue;
        if (detras && !acciones[regla.accion].propia) {
            error = Guarda(n, antes, r);
            // Storing may have changed more than was asked, such as the code, so both sides start
            // again from what is stored.
            antes = r = Guardada(n);
        }
        if (!error)
            error = acciones[regla.accion].hace(*this, r, momento);
        Anota(momento);
    }
    return error || !detras ? error : Guarda(n, antes, r);
}

/// Once it is stored: the rest of the triggers, its masters, and those that go with its new code.
Error Modelo::Sigue(int n, int interno, const QVector<int>& siguen)
{
    Ficha r = Guardada(n);
    Error error = Ninguno;
    for (int momento = interno; !error && momento < interno + 2; ++momento) {
        // The masters are told after each of the two triggers, because both may change what the
        // record adds up to.
        error = Dispara(n, momento, r);
        if (!error)
            error = Avisa(n);
        // A part that goes with its group may have come to lines that have named it there.
        if (std::exchange(m_otroCodigo, false) && r.tabla == Grupos)
            for (const int parte : Nombran(f[n], Partes))
                error = error ? error : Avisa(parte);
        // Between the two triggers, those that named the old code are written without new values,
        // so that their triggers run. One of them may have been deleted by another meanwhile.
        for (int i = 0; !error && momento == interno && i < siguen.size(); ++i)
            error = f[siguen.at(i)].hay ? Modifica(siguen.at(i), {}) : Ninguno;
    }
    return error;
}

Error Modelo::Entera(int n, const std::function<Error()>& hace)
{
    // A copy of everything, since a change can reach any record. A failing inner change undoes
    // only itself, and its caller decides whether to go on.
    const std::vector<Ficha> antes = f;
    const uint yaHechos = hechos;
    f.resize(qMax(f.size(), size_t(n) + 1));
    ++f[n].enCurso;
    ++m_nivel;
    // An inner change must neither see nor clear the mark of the one around it.
    const bool otro = std::exchange(m_otroCodigo, false);
    // Triggers that call each other without end stop at this depth, and the case is left
    // undecided.
    const Error error = m_nivel > 30 ? Abierto : hace();
    m_otroCodigo = otro;
    --m_nivel;
    if (error) {
        f = antes;
        hechos = yaHechos;
    } else {
        --f[n].enCurso;
    }
    return error;
}

Error Modelo::Alta(const Ficha& nueva)
{
    // The place is taken before the triggers run, so a record that one of them makes gets a later
    // one.
    const int n = int(f.size());
    return Entera(n, [&] {
        f[n].tabla = nueva.tabla;
        f[n].hay = false;
        Ficha r = nueva;
        Error error = Dispara(n, trgAltaAnterior, r);
        // Compared with an empty record, all that the new one brings counts as a difference.
        // Guarda sets `hay` only when its checks have passed.
        if (!error)
            error = Guarda(n, Ficha(), r);
        Anota(r.tabla == Partes ? altaEnSuPadre : altaSuelta);
        return error ? error : Sigue(n, trgAltaInterno);
    });
}

Error Modelo::Modifica(int n, const Valores& cambios)
{
    return Entera(n, [&] {
        const Ficha antes = Guardada(n);
        Ficha r = antes;
        for (const auto& cambio : cambios)
            r.v[cambio.first] = cambio.second;
        Error error = Dispara(n, trgModificacionAnterior, r);
        if (error)
            return error;
        // Read again, because a trigger before the change may have written into this record
        // through another. Its details have to be sought before Guarda, as linked ones name the
        // new code afterwards.
        const Ficha era = Guardada(n);
        QVector<int> siguen = Nombran(era);
        if ((error = Guarda(n, antes, r)))
            return error;
        // Details are written only if the code has changed or, for a part, its group.
        if (f[n].v[ID] == era.v[ID] && (r.tabla != Partes || Codigo(n, G) == era.v[G]))
            siguen.clear();
        if (!siguen.isEmpty())
            Anota(siguenAlCodigo);
        return Sigue(n, trgModificacionInterno, siguen);
    });
}

Error Modelo::Baja(int n)
{
    // Already on its way out: this ends the circle when a record deletes its details and these
    // delete their master.
    if (f[n].seVa)
        return Ninguno;
    return Entera(n, [&] {
        f[n].seVa = true;
        Ficha r = Guardada(n);
        Error error = Dispara(n, trgBajaAnterior, r);
        // Asked after the trigger, which may have deleted the details or made new ones.
        if (!error && !Nombran(Guardada(n)).isEmpty())
            error = Usada;
        if (error)
            return error;
        f[n].hay = false;
        return Sigue(n, trgBajaInterno);
    });
}

Error Modelo::Haz(const Cambio& cambio)
{
    hechos = 0;
    Ficha nueva;
    nueva.tabla = cambio.tabla;
    for (const auto& valor : cambio.valores)
        nueva.v[valor.first] = valor.second;
    const Error error = cambio.que == Cambio::Alta   ? Alta(nueva)
                        : cambio.que == Cambio::Baja ? Baja(cambio.n)
                                                     : Modifica(cambio.n, cambio.valores);
    // Noted only now, as Entera has put `hechos` back on failure.
    if (error == Repetida || error == Usada)
        Anota(error == Usada ? estaEnUso : claveRepetida);
    return error;
}

} // namespace AlAzar
