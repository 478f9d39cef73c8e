#pragma once

#include "core/store/AvisosRenombre.h"
#include "devgui/editors/undo/ObjetoSeguido.h"

#include <QByteArray>
#include <QPair>
#include <QSet>

#include <vector>

class ZCUndoCommand;

/// What mentions the names that an undo step takes and gives, as it was before: values, also those that name an object
/// which has gone, and the pictures that other steps keep. When the step goes the other way, its rename cannot tell
/// them apart; each gets its former value back then, unless somebody has changed it since.
class NombresUsados
{
public:
    /// Before something gets another identifier. One command may rename several things, such as a table and its links,
    /// and the name of one may stand in that of the next.
    void Anota(const ZCUndoCommand* quien, const AvisosRenombre::Nombres&);
    /// The step has been done, undone or redone.
    void Termina();

    /// Before the step goes the other way: what has been changed since is left alone.
    void Compara();
    /// After its renames.
    void Devuelve();

private:
    struct Valor
    {
        QByteArray antes, despues;
        bool vuelve = false;
    };
    struct Mencion : Valor
    {
        ObjetoSeguido objeto;
        int propiedad = -1;

        QByteArray GetAhora() const;
    };
    struct Foto : Valor
    {
        ZCUndoCommand* paso = nullptr;
        quint64 numero = 0; ///< of the step, which may have gone
        int cual = 0;

        QByteArray* GetAhora() const;
    };

    std::vector<Mencion> m_menciones;
    std::vector<Foto> m_fotos;
    QSet<QPair<const ZCMapObjeto*, int>> m_anotadas; ///< until Termina
};
