#pragma once

#include "core/protocol/ZCZatpMail.h"

#include <QLockFile>
#include <QStringList>

/// The messages of an account on this disk, which all programs of its user share. Each is a file of its own, named by
/// what is in it: programs write beside each other, and what comes twice is there once.
class AlmacenZMail
{
public:
    enum ELista { Enviar, Enviados, Recibidos, Leidos, NumListas };

    /// Makes the folders, for this user alone, and removes the oldest of those messages that nobody waits for.
    AlmacenZMail(const QString& servidor, const QString& usuario);

    static QString GetNombre(const ZCZatpMail&);

    /// What there is to tell the user when it cannot be written; empty otherwise.
    QString Guarda(ELista, const ZCZatpMail&) const;
    /// Nothing when another program has done so already.
    void Mueve(ELista de, ELista a, const QString& nombre) const;
    bool Hay(ELista lista, const QString& nombre) const;
    bool Lee(ELista lista, const QString& nombre, ZCZatpMail&) const;
    QStringList GetNombres(ELista) const;

    /// One program at a time sends what waits. False while another one does.
    bool TomaTurno() { return m_turno.tryLock() || m_turno.error() != QLockFile::LockFailedError; }
    void DejaTurno() { m_turno.unlock(); }

private:
    QString GetRuta(ELista) const;
    QString GetRuta(ELista lista, const QString& nombre) const { return GetRuta(lista) + nombre; }

    const QString m_carpeta;
    QLockFile m_turno;
};
