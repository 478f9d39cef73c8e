#pragma once

#include <QDataStream>
#include <QList>
#include <QMetaType>
#include <QString>

/// One thing that the installation of a solution would do to what people have stored, or that keeps it from being done.
/// The server tells them; sent back with the order to install, they say what somebody has read, and what he has chosen.
class ZCCambioInstalacion
{
public:
    enum ETipo : quint8 {
        TablaQuitada,    ///< its records go
        CampoQuitado,    ///< what they hold there goes
        EnlaceCambiado,  ///< so does this, since the link leads to another table
        ValoresCortados, ///< people will read something else there than they do
        TareaSinProceso, ///< the server cannot run the scheduled task `tabla` any more: its process `texto` goes
        TablaRenombrada, ///< a guess: the one has become the other
        CampoRenombrado,
        ClaveRepetida, ///< prevents it: records share a unique key that is new. `texto` names the first of them
        SolucionAntes, ///< prevents it: the table comes from the solution `texto`, which has to be installed before
        FaltaHeredado, ///< nobody can open the project `tabla`: the server has nothing of `texto`, which it inherits
        /// A total goes on, and adds up something else; or, with a `marca`, only what comes from now on, or keeps what
        /// a table has added that goes. So is any field that stays as it is, whatever its new "Traspaso de campo" says.
        CampoQueSigue,
        TotalSinSitio ///< prevents it: its field has no room for the sum
    };

    bool EsPropuesta() const { return tipo == TablaRenombrada || tipo == CampoRenombrado; }
    /// No guess: the field is the same, and gets back what people had written before it was computed. Behind its name
    /// in `campo` and `texto` there are examples, a line each: what a record shows now, what it would show then, and
    /// what another one would miss without.
    bool EsSuyo() const { return tipo == CampoRenombrado && texto == campo && marca.isEmpty(); }
    bool Impide() const { return tipo == TotalSinSitio || tipo == ClaveRepetida || tipo == SolucionAntes; }
    /// What another solution has and keeps, but cannot use any more.
    bool EsDeOtraSolucion() const { return (tipo == CampoQuitado || tipo == EnlaceCambiado) && !texto.isEmpty(); }
    /// What the server can keep when it goes.
    bool SeConserva() const
    {
        return !EsDeOtraSolucion() && tipo != CampoQueSigue && !EsSuyo() && tipo != FaltaHeredado;
    }
    /// Whether both speak of the same, however many records there are by now.
    bool EsElMismo(const ZCCambioInstalacion& o) const
    {
        return tipo == o.tipo && antes == o.antes && ahora == o.ahora;
    }

    /// A line for people.
    QString GetTexto() const;
    /// What is asked about such a line, when it is a guess or what the field had before.
    QString GetPregunta() const;
    /// Of a guess that is wrong, or a field that is to stay as it is: what goes then. It is none any more.
    ZCCambioInstalacion GetPerdida() const;
    /// What stands above the lines of such changes, and what helps who does not want some of them: often nothing.
    static QString GetTitulo(const QList<ZCCambioInstalacion>&);
    static QString GetConsejo(const QList<ZCCambioInstalacion>&);

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    ETipo tipo = TablaQuitada;
    QString antes, ahora; ///< how the server names the old thing and the new one
    QString tabla, campo; ///< as people call them; without a field it is the whole table
    /// Of a guess the new name; of a field that another solution has, and that stays, that one. Of what people will
    /// read differently an example, a line each: before, afterwards, and where a code would help, the table in which it
    /// needs a record, or nothing for an item that should have another, and those codes, with tabs between. Older
    /// servers tell nothing there.
    QString texto;
    QString marca; ///< ...and what the new one is to be marked with if it is right; of a key, what must be asked of
                   ///< records that have nothing there
    quint32 registros = 0;
    bool aceptado = false; ///< a guess that somebody has confirmed

private:
    /// What becomes of the values of a field, by the lines that the server has sent.
    static QString GetTextoLectura(const QString& texto);
};
Q_DECLARE_METATYPE(ZCCambioInstalacion)

using CambiosInstalacion = QList<ZCCambioInstalacion>;
