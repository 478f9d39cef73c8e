/*
 * Keeps, for each thread, what masters know of the records being written. Escritura objects nest
 * as a stack, each holding the former state of the entries it touched, from which its destructor
 * restores them. Anota and Cambia need a living Escritura.
 */
#include "core/records/LibroDeSumas.h"

#include "core/kinds/TablaEnlaces.h"

static thread_local QHash<LibroDeSumas::Ficha, LibroDeSumas::Apunte> apuntes;
static thread_local LibroDeSumas::Escritura* escritura = nullptr;

LibroDeSumas::Escritura::Escritura() : m_fuera(escritura) { escritura = this; }

LibroDeSumas::Escritura::~Escritura()
{
    escritura = m_fuera;
    for (auto i = m_antes.cbegin(); i != m_antes.cend(); ++i) {
        // Entries made by this write go even if it is confirmed. Changes to older ones are undone,
        // or, once confirmed, their former state passes to the outer write, which may still fail.
        if (i->isEmpty())
            apuntes.remove(i.key());
        else if (!m_confirmada)
            apuntes.insert(i.key(), *i);
        else if (m_fuera && !m_fuera->m_antes.contains(i.key()))
            m_fuera->m_antes.insert(i.key(), *i);
    }
}

void LibroDeSumas::Anota(const Ficha& ficha, int actualizaciones, const ZCRegistro* almacenado)
{
    if (!actualizaciones || apuntes.contains(ficha))
        return;
    escritura->m_antes.insert(ficha, {});
    // All updates share one Contada until Cambia gives one of them another.
    apuntes.insert(ficha, Apunte(actualizaciones, almacenado ? std::make_shared<Contada>(*almacenado) : nullptr));
}

LibroDeSumas::Apunte LibroDeSumas::Busca(const Ficha& ficha) { return apuntes.value(ficha); }

void LibroDeSumas::Cambia(const Ficha& ficha, int actualizacion, const Puntero& contada)
{
    Apunte& apunte = apuntes[ficha];
    // The copy must be taken before the change, and only once, to keep the oldest state.
    if (!escritura->m_antes.contains(ficha))
        escritura->m_antes.insert(ficha, apunte);
    apunte[actualizacion] = contada;
}

QMap<zdir, LibroDeSumas::Puntero> LibroDeSumas::GetContadas(const ZCMapObjeto* actualizacion)
{
    QMap<zdir, Puntero> contadas;
    const ZCMapObjeto* tabla = actualizacion->GetObjetoPadre();
    int a = 0;
    while (!apuntes.isEmpty() && GetActualizacion(tabla, a) != actualizacion)
        ++a;
    for (auto i = apuntes.cbegin(); i != apuntes.cend(); ++i)
        if (i.key().first == tabla)
            contadas.insert(i.key().second, i->at(a));
    return contadas;
}

void LibroDeSumas::SigueA(const std::function<zdir(const ZCRegistro&, int i)>& maestroDeAntes)
{
    for (const Apunte& apunte : qAsConst(apuntes)) {
        for (int a = 0; a < apunte.size(); ++a) {
            const Puntero& contada = apunte.at(a);
            // A shared Contada is handled only at its first position: with three updates on one,
            // just `a` = 0 passes.
            for (int i = 0; contada && apunte.indexOf(contada) == a && i < contada->registro.GetDiseno().NumeroCampos();
                 ++i)
                if (!contada->maestros.count(i))
                    if (const zdir n = maestroDeAntes(contada->registro, i))
                        contada->maestros.insert({i, n});
        }
    }
}
