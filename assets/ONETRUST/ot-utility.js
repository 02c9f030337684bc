// Shared by all pages: calls to the game, and functions that the game calls.

const chosen = decodeURIComponent(location.search.slice(1)); // id of what a page of details shows, or empty
const page = chosen && document.documentElement.dataset.details || document.documentElement.dataset.page;
const answers = {}; // whether each thing is allowed now, by the id of its switch

// Asks the game to do something, as in send('updateconsentvalueforvendor', '755', true).
function send(...words) {
    Kiln.call(encodeURI('HTTPS://OTSDK/' + [page, ...words].join('|')));
}

function answer(name) {
    return answers[name] ??= ko.observable(false);
}

function take(changed) {
    for (const name in changed) answer(name)(changed[name]);
}

// A switch, as in data-bind="allows: id, by: 'updateconsentvalueforvendor'". With "refuses", it is on while
// the thing is not allowed.
ko.bindingHandlers.allows = {
    init(button, id, bindings) {
        button.id = id() + (bindings.get('suffix') ?? '');
        const isAllowed = answer(button.id);
        button.onclick = () => {
            isAllowed(!isAllowed());
            send(bindings.get('by'), id(), isAllowed(), true);
        };
    },
    update(button, id, bindings) {
        button.setAttribute('aria-checked', answer(button.id)() != !!bindings.get('refuses'));
    }
};

// Shrinks the text of a line until it fits, as the game does.
function fit(line) {
    const text = document.createRange();
    text.selectNodeContents(line);
    const style = getComputedStyle(line);
    const room = line.clientWidth - 2 * parseFloat(style.paddingLeft);
    for (let size = parseFloat(style.fontSize); size > 9 && text.getBoundingClientRect().width > room; --size)
        line.style.fontSize = size - 1 + 'px';
}

// The game calls these on every page, even where they have no effect.

async function doDataBinding() {
    ko.applyBindings(window.jsonDataFromFile ?? {}); // not every page has data
    document.body.getBoundingClientRect(); // makes the browser begin to load the fonts
    await document.fonts.ready;
    document.querySelectorAll('h1, .button').forEach(fit);
    send('didloaddata', 'full');
}

function groupsChanged(groups) {
    for (const group of groups)
        take({[group.CustomGroupId]: group.uiControlState, [group.CustomGroupId + '-interest']: group.uiControlState_LI});
}

function reflectUnsavedChanges(vendors) {
    take(vendors);
}

function reflectUnsavedChangesGoogle(vendors) {
    take(vendors);
}

function sdkListConsentsChanged(sdks) {
    take(sdks);
}

function updateScrollPosition(position) {
    document.querySelector('.rows').scrollTop = position;
}

// Not needed: these pages have the game's colours, and don't show an id.
function bannerColorsChanged() {}
function pcColorsChanged() {}
function vendorColorsChanged() {}
function refreshDsidInfo() {}

addEventListener('click', event => {
    if (event.target.closest('a, button')) send('tapped'); // plays a sound
    if (event.target.closest('.rows a')) send('rememberposition', document.querySelector('.rows').scrollTop);
}, true);
addEventListener('DOMContentLoaded', () => send('readyfordata'));
