#pragma once

#include "core/model/IndiceOrigenes.h"
#include "core/model/ZCMapObjeto.h"

#include <QHash>

#include <algorithm>
#include <atomic>
#include <memory>
#include <mutex>

inline QLatin1String Bytes(const ZCIdentificadorPrimario& id)
{
    return QLatin1String(id.GetID().constData(), id.GetID().size());
}

/// The objects of one kind. It owns none of them: the container makes and deletes them.
struct ZCContenedorMapObjetos::Tipo
{
    explicit Tipo(EMITipoMapObjeto k) : kind(k) {}

    ZCMapObjeto* Busca(QLatin1String id) const { return indice.value(id); }

    /// In the user's order where the kind has one, else by identifier.
    QList<ZCMapObjeto*> EnOrden() const { return ZCMapObjeto::EsOrdenFisico(kind) ? sublista : subcaja.values(); }

    void Anade(ZCMapObjeto* objeto, int posicion)
    {
        Archiva(objeto, objeto->m_id);
        if (!objeto->EsOrdenFisico())
            return;
        hayLista = true;
        const int n = sublista.size();
        if (posicion < 0 || posicion >= n) {
            objeto->m_posicion = n;
            sublista.append(objeto);
            if (colocados == n)
                colocados = n + 1;
        } else {
            sublista.insert(posicion, objeto);
            Descoloca(posicion);
        }
    }

    /// False for an object that is not held.
    bool Quita(ZCMapObjeto* objeto)
    {
        if (!Desarchiva(objeto))
            return false;
        int posicion = objeto->m_posicion; // it is only a guess when others have moved
        if (posicion >= sublista.size() || sublista.at(posicion) != objeto)
            posicion = sublista.indexOf(objeto);
        if (posicion >= 0) {
            sublista.removeAt(posicion);
            Descoloca(posicion);
        }
        return true;
    }

    bool Renombra(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& nuevo)
    {
        if (Busca(Bytes(nuevo)) || !Desarchiva(objeto))
            return false;
        Archiva(objeto, nuevo);
        return true;
    }

    void Mueve(int desde, int hasta)
    {
        sublista.move(desde, hasta);
        Descoloca(std::min(desde, hasta));
    }

    int Posicion(const ZCMapObjeto* objeto) const
    {
        if (!hayLista)
            return -1;
        if (colocados.load(std::memory_order_acquire) < sublista.size()) {
            static std::mutex mutex;
            const std::lock_guard<std::mutex> cierre(mutex);
            for (int i = colocados; i < sublista.size(); ++i)
                sublista.at(i)->m_posicion = i;
            colocados.store(sublista.size(), std::memory_order_release);
        }
        return objeto->m_posicion;
    }

    /// Numbers an identifier that is taken until it is free.
    void Numera(ZCIdentificadorPrimario& id)
    {
        if (!Busca(Bytes(id)))
            return;
        if (kind == moTablaEstaticaItem && NumeraItem(id))
            return;
        if (kind == moTrigger && !id.GetID().contains('_'))
            id.SetID(id.GetID() + "_1"); // its own number is the moment at which it runs
        else
            id.AddNumerador();
        if (!Busca(Bytes(id)))
            return;

        const Numerado pedido(id);
        Ocupados& serie = ocupados[pedido.raiz];
        if (pedido.numero < serie.desde || pedido.numero > serie.hasta)
            serie = {pedido.numero, pedido.numero};
        id.SetID(pedido.raiz + QByteArray::number(serie.hasta));
        while (Busca(Bytes(id)))
            id.AddNumerador();
        serie.hasta = Numerado(id).numero - 1;
    }

    /// Files an object that belongs to nobody, under a free identifier.
    static ZCMapObjeto* Incorpora(ZCContenedorMapObjetos* contenedor, std::unique_ptr<ZCMapObjeto> objeto, int posicion)
    {
        objeto->m_contenedor = contenedor;
        Tipo& tipo = contenedor->CreaTipo(objeto->GetTipo());
        tipo.Numera(objeto->m_id);
        tipo.Anade(objeto.get(), posicion);
        contenedor->SetModified();
        return objeto.release();
    }
    friend ZCMapObjeto* IncorporaObjeto(ZCContenedorMapObjetos* contenedor, std::unique_ptr<ZCMapObjeto> objeto,
                                        int posicion)
    {
        return Incorpora(contenedor, std::move(objeto), posicion);
    }

    /// Made when first asked for, by any thread.
    std::shared_ptr<const IndiceOrigenes> Origenes() const
    {
        static std::mutex mutex;
        const std::lock_guard<std::mutex> cierre(mutex);
        if (!origenes || !origenes->EsActual())
            origenes = std::make_shared<const IndiceOrigenes>(kind, subcaja);
        return origenes;
    }

    const EMITipoMapObjeto kind;
    ZCSubcaja subcaja;
    ZCSublista sublista;
    bool hayLista = false;

private:
    struct Numerado
    {
        explicit Numerado(const ZCIdentificadorPrimario& id)
        {
            const QByteArray& texto = id.GetID();
            int n = texto.size();
            while (n && texto.at(n - 1) >= '0' && texto.at(n - 1) <= '9')
                --n;
            raiz = texto.left(n);
            numero = texto.mid(n).toInt();
        }
        QByteArray raiz;
        int numero;
    };
    struct Ocupados
    {
        int desde = 0;
        int hasta = -1;
    };

    /// Fields store an item of a static table as one character. False when there is none left.
    bool NumeraItem(ZCIdentificadorPrimario& id) const
    {
        for (const char caracter : QByteArrayLiteral("123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ")) {
            if (Busca(QLatin1String(&caracter, 1)))
                continue;
            id.SetID(QByteArray(1, caracter));
            return true;
        }
        return false;
    }

    void Archiva(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& id)
    {
        const auto it = subcaja.insert(subcaja.constEnd(), id, objeto);
        indice.insert(Bytes(it.key()), objeto);
        origenes.reset();
    }

    bool Desarchiva(ZCMapObjeto* objeto)
    {
        const auto it = subcaja.find(objeto->m_id);
        if (it == subcaja.end() || it.value() != objeto)
            return false;
        indice.remove(Bytes(it.key()));
        subcaja.erase(it);
        origenes.reset();
        if (!ocupados.isEmpty()) {
            const Numerado libre(objeto->m_id);
            const auto serie = ocupados.find(libre.raiz);
            if (serie != ocupados.end() && libre.numero >= serie->desde && libre.numero <= serie->hasta)
                serie->hasta = libre.numero - 1;
        }
        return true;
    }

    void Descoloca(int posicion) { colocados = std::min(int(colocados), posicion); }

    QHash<QLatin1String, ZCMapObjeto*> indice; ///< the sub-box again, by the bytes of its keys
    mutable std::atomic<int> colocados{0};     ///< how many objects at the front of the list know their position
    QHash<QByteArray, Ocupados> ocupados;      ///< by name without number: a run of numbers known to be taken
    mutable std::shared_ptr<const IndiceOrigenes> origenes;
};
