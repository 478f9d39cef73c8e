#pragma once

#include "core/records/ZCRegistro.h"

#include <QHash>
#include <QPair>
#include <QVector>

#include <functional>
#include <map>
#include <memory>

/// What masters know of each record that is being written on this thread; all others they know as they are stored. To
/// tell a master is to give it the difference between the two. So that can be done at any moment, and as often as one
/// likes: whatever triggers write meanwhile, a total is what it was plus what masters have been told.
class LibroDeSumas
{
public:
    /// A record as it was when masters heard of it.
    struct Contada
    {
        explicit Contada(const ZCRegistro& suyo) : registro(suyo) {}
        ZCRegistro registro;
        std::map<int, zdir> maestros; ///< by link: those that have got another code since
    };
    using Puntero = std::shared_ptr<Contada>; ///< null where masters know nothing
    /// Each update has its own, as a master's trigger may write the record again between two of them.
    using Apunte = QVector<Puntero>;
    using Ficha = QPair<const ZCMapObjeto*, zdir>;

    /// A write, with all that it sets off. What it enters goes when it ends; unless it is confirmed, all else is then
    /// as it was before.
    class Escritura
    {
    public:
        Escritura();
        ~Escritura();
        Escritura(const Escritura&) = delete;
        Escritura& operator=(const Escritura&) = delete;
        void Confirma() { m_confirmada = true; }

    private:
        friend class LibroDeSumas;
        Escritura* const m_fuera;
        QHash<Ficha, Apunte> m_antes; ///< empty for those that it has entered
        bool m_confirmada = false;
    };

    /// For who begins to write a record: the stored one, or null for a new one. Does nothing when it is there already.
    static void Anota(const Ficha&, int actualizaciones, const ZCRegistro* almacenado);
    /// Empty for a record that nobody is writing.
    static Apunte Busca(const Ficha&);
    static void Cambia(const Ficha&, int actualizacion, const Puntero&);
    /// The records that are being written, by number, as masters know them by this update.
    static QMap<zdir, Puntero> GetContadas(const ZCMapObjeto* actualizacion);
    /// Masters get other codes: `maestroDeAntes` answers the number of the one that a link named, if it is one of them.
    static void SigueA(const std::function<zdir(const ZCRegistro&, int i)>& maestroDeAntes);
};
